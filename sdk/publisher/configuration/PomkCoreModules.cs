/*
 * Lists the SDK's parts with their versions, followed by the game's own version, name and
 * identifier. The list is built anew at each read of Modules, and VersionOf searches it by the
 * part's name.
 */
using Talvori.Engine;
using Tumble.Storage;

namespace Quillfen.HyperCasual;

/// <summary>The parts of the SDK and their versions, for crash reports.</summary>
public static class PomkCoreModules
{
    const string Usual = "1.0.0.0/beta";

    static readonly string[] names =
    [
        "core_localization", "dravolin_label", "advertisements_interface", "advertisements", "dravolin_localized_text_mesh", "quillfen_ids_importer",
        "core_audio", "firebase_inapp_messaging", "core_cloud_save_interface", "core_object_serializer", "core_data", "advertising_id",
        "apple_build_tools", "application_metadata", "application_metadata_interface", "build_defines", "consent", "consent_interface",
        "usercentrics", "idfa_consent_native", "core_android_build_tools", "core_android_main_activity", "core_assets", "core_json_serializer",
        "core_logger_configurator", "core_main", "core_modules_facade", "core_runtime_host", "core_native_utilities", "core_engine",
        "cross_promo_waterfall_source", "data_interface", "dravolin_cross_promotion", "firebase_interface", "firebase_crashlytics",
        "firebase_remote_config", "firebase_sdk", "logger", "plugins_interface", "skadnetwork_support", "stores_variants", "facebook_sdk",
        "facebook_interface", "appsflyer_sdk", "attribution_interface", "firebase_cloud_messaging", "native_permissions",
    ];

    /// <summary>Version and channel by the part's name, in this order.</summary>
    public static IReadOnlyList<KeyValuePair<string, string>> Modules =>
    [
        .. names.Select(static name => KeyValuePair.Create(name, name switch
        {
            "advertisements" => "0.1.6.0/beta",
            "appsflyer_sdk" => "1.0.2.1/beta",
            "skadnetwork_support" => "1.0.0.0/alpha",
            _ => Usual,
        })),
        KeyValuePair.Create("application_version", DeviceFacts.Current.GameVersion),
        KeyValuePair.Create("application_name", Folders.Build),
        KeyValuePair.Create("application_identifier", Application.Identifier),
    ];

    /// <summary>Without the channel; empty if there is no such part.</summary>
    public static string VersionOf(string module) =>
        Modules.FirstOrDefault(row => row.Key == module).Value is { } version ? version[..version.IndexOf('/')] : "";
}
