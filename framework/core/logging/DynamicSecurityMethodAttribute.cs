namespace System.Security;

/// <summary>
/// Keeps the caller of a method on the stack, where <see cref="Talvori.FilteredLogger.CallerCategories"/> looks for it: optimised code would
/// otherwise melt small methods into theirs, or leave them before their last call. The runtime knows the mark by this name.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class DynamicSecurityMethodAttribute : Attribute;
