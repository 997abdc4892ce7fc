using Tumble.Time;

namespace Talvori.Sdks;

/// <summary>The game's events keep their own names in the report: scripts and pictures wait for them.</summary>
sealed class NoAnalytics : IAnalyticsPlugin, IStandIn
{
    /// <summary>
    /// The callback is dropped, so whoever waits for the identifier hears nothing.
    /// </summary>
    public void GetAppInstanceId(Action<string> answer) { }
    public void LogEvent(string name, IReadOnlyDictionary<string, object?>? parameters) => Report.Write(name, Told.Pairs(parameters));
    public void SetConsent(bool isGranted) => Told.Write("Analytics.SetConsent", ("isGranted", isGranted));
    /// <summary>
    /// The report learns that an id was set, but not which one.
    /// </summary>
    public void SetUserId(string id) => Told.Write("Analytics.SetUserId");
    public void SetUserProperty(string name, string value) => Told.Write("Analytics.SetUserProperty", ("name", name), ("value", value));
    public void SetSessionTimeout(long seconds) => Told.Write("Analytics.SetSessionTimeout", ("seconds", seconds));
}

sealed class NoCrashReports : ICrashPlugin, IStandIn
{
    public void SetCustomKey(string key, object value) => Told.Write("Crash.SetCustomKey", ("key", key), ("value", value));
    public void LogMessage(string text) => Told.Write("Crash.LogMessage", ("text", text));
    public void SetUserId(string id) => Told.Write("Crash.SetUserId");
    /// <summary>
    /// Only the message is written; the exception's type and stack trace are left out.
    /// </summary>
    public void LogException(Exception exception) => Told.Write("Crash.LogException", ("text", exception.Message));
    public void SetCollectionEnabled(bool isOn) => Told.Write("Crash.SetCollectionEnabled", ("isOn", isOn));
}
