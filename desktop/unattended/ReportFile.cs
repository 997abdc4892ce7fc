/*
 * Appends each event raised through Report.Written to a file as one JSON object on a line of its
 * own, from construction until Dispose.
 */
using System.Text.Json;
using Tumble.Storage;
using Tumble.Time;

namespace Hurtle.Desktop.Unattended;

/// <summary>Writes all that a run reports, a JSON line each: time, event, values.</summary>
sealed class ReportFile : IDisposable
{
    readonly StreamWriter file;

    public ReportFile(string path)
    {
        file = new StreamWriter(Folders.Ready(path)) { NewLine = "\n" };
        Report.Written += Write;
    }

    void Write(string what, ReadOnlySpan<(string Name, object? Value)> values)
    {
        using var line = new MemoryStream();
        // The writer's block ends before the line is read, because disposing it flushes what it
        // still buffers into the stream.
        using (var json = new Utf8JsonWriter(line))
        {
            json.WriteStartObject();
            json.WriteNumber("time", Math.Round(Clock.Real, 3));
            json.WriteString("event", what);
            foreach (var (name, value) in values)
            {
                json.WritePropertyName(name);
                // JSON has no number for NaN or infinity and the serializer throws on them, so
                // such a float is written as text, "NaN" for instance.
                if (value is float number && !float.IsFinite(number))
                    json.WriteStringValue(number.ToString(System.Globalization.CultureInfo.InvariantCulture));
                else
                    JsonSerializer.Serialize(json, value is Enum ? value.ToString() : value);
            }
            json.WriteEndObject();
        }
        file.WriteLine(System.Text.Encoding.UTF8.GetString(line.ToArray()));
    }

    public void Dispose()
    {
        // Unsubscribes first, so that no later event reaches the closed file.
        Report.Written -= Write;
        file.Dispose();
    }
}
