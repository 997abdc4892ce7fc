/*
 * Finds written members by walking the IL bytes of methods, one instruction after another. In
 * hands the methods of each type to Read, which adds to one set the instance fields that are
 * stored to or whose address is taken, and the properties whose setters are called. The walk
 * relies on exact operand sizes, as nothing in IL marks where an instruction starts.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Hurtle.Bench;

/// <summary>Reads compiled code for the fields that it writes. A default does not count: it is written in a constructor.</summary>
static class CodeWrites
{
    const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(static f => (OpCode)f.GetValue(null)!).ToDictionary(static c => c.Value);

    public static HashSet<MemberInfo> In(IEnumerable<Assembly> assemblies)
    {
        var written = new HashSet<MemberInfo>();
        foreach (var type in assemblies.SelectMany(static a => a.GetTypes()))
        {
            foreach (var method in type.GetMethods(All))
                Read(method, written);
            foreach (var maker in type.GetConstructors(All).Where(c => IsGenerated(type)))
                Read(maker, written);
        }
        return written;
    }

    /// <summary>The insides of a lambda or a routine: what they write, a method writes.</summary>
    static bool IsGenerated(Type type) => type.Name.StartsWith('<');

    static void Read(MethodBase method, HashSet<MemberInfo> written)
    {
        // Abstract methods, for one, have no body.
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return;
        // Tokens in generic code may refer to type parameters, which resolve only with these
        // arguments at hand.
        var (ofType, ofMethod) = (method.DeclaringType!.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : []);
        for (int at = 0; at < code.Length;)
        {
            // 0xfe opens a code of two bytes: 0xfe, 0x01 is looked up as 0xfe01, cast to short
            // because OpCode.Value is one.
            var op = codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            at += op.Size;
            // Ldflda counts as a write, since a ref or out argument is written through the
            // address.
            if (op == OpCodes.Stfld || op == OpCodes.Ldflda)
                Add(method.Module.ResolveField(BitConverter.ToInt32(code, at), ofType, ofMethod));
            else if ((op == OpCodes.Call || op == OpCodes.Callvirt) && method.Module.ResolveMethod(BitConverter.ToInt32(code, at), ofType, ofMethod) is { IsSpecialName: true } setter && setter.Name.StartsWith("set_"))
                Add(setter.DeclaringType!.GetProperty(setter.Name[4..], All));
            // A switch holds a count and then that many targets: with 3 of them, 4 + 4 * 3 = 16
            // bytes are skipped.
            at += op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }

        void Add(MemberInfo? member)
        {
            if (member is not null)
                written.Add(member);
        }
    }
}
