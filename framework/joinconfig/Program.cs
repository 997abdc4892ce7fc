// Joins content/common/config into content/common/Core/config.json, the one text that the framework reads, and writes its MD5 beside it.
// A file is a section of its name; one below "languages" is that language's table. A build with files of its own gets a text of its own, in
// which they take the place of the common ones. Run by the build.
using System.Security.Cryptography;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

string content = args[0];
bool isSound = true;
Join(Path.Combine(content, "common"), Sources("common"));
foreach (string build in Directory.EnumerateDirectories(Path.Combine(content, "builds")).Select(path => Path.GetFileName(path)!).Order(StringComparer.Ordinal))
    if (Sources($"builds/{build}") is { Count: > 0 } own)
        Join(Path.Combine(content, "builds", build), own.Concat(Sources("common").Where(common => !own.ContainsKey(common.Key))));
return isSound ? 0 : 1;

Dictionary<string, string> Sources(string layer)
{
    string folder = Path.Combine(content, layer, "config");
    return !Directory.Exists(folder) ? [] : Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
        .ToDictionary(file => Path.GetRelativePath(folder, file).Replace('\\', '/'));
}

void Join(string layer, IEnumerable<KeyValuePair<string, string>> sources)
{
    var config = new JsonObject();
    foreach (var (name, file) in sources.OrderBy(source => source.Key.Contains('/')).ThenBy(source => source.Key, StringComparer.Ordinal))
        if (Read(file) is { } section)
            PlaceOf(name, config)[Path.GetFileNameWithoutExtension(name)] = section;
    string text = config.ToJsonString(new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }) + "\n";
    string target = Path.Combine(layer, "Core", "config");
    Write(target + ".json", text);
    Write(target + ".md5", Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text))) + "\n");
}

JsonObject PlaceOf(string name, JsonObject config)
{
    if (!name.StartsWith("languages/", StringComparison.Ordinal))
        return config;
    var localization = (JsonObject)(config["localization"] ??= new JsonObject());
    return (JsonObject)(localization["languageTranslationsCollection"] ??= new JsonObject());
}

JsonNode? Read(string file)
{
    try
    {
        return JsonNode.Parse(File.ReadAllText(file), null,
            new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, AllowDuplicateProperties = false });
    }
    catch (JsonException e)
    {
        Console.Error.WriteLine($"{file}({e.LineNumber + 1},{e.BytePositionInLine + 1}): error JSON: {e.Message}");
        isSound = false;
        return null;
    }
}

void Write(string file, string text)
{
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    if (!File.Exists(file) || File.ReadAllText(file) != text)
        File.WriteAllText(file, text);
}
