/*
 * Checks a mini game release before it is used and hands back its manifest. LoadTrust supplies the
 * publishers' keys, and Verify decodes the manifest, checks its signature with the named key, and
 * then compares its contract, identity, capabilities and state schemas with this game. Format 1
 * manifests must also match the theme's assets one for one, while format 2 may not mention assets
 * at all. VerifyState is a separate step for the manifest that Verify returned, once the saved
 * data is at hand. Every refusal is an exception.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Data;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames.Scripted.Releases;

/// <summary>Decides whether a release may run here: who has signed it, whether it is this code, and what it needs.</summary>
public static class DynamicMiniGameCompatibility
{
    /// <summary>Where the saved data says which form it has.</summary>
    public const string StateSchemaKey = "$runtime.stateSchema";

    /// <summary>
    /// Counts Base64 characters, not bytes: 98304 characters hold at most 73728 bytes of JSON.
    /// </summary>
    private const int MaxManifestLength = 0x18000;
    /// <summary>
    /// Also in Base64 characters. The longest signature that the accepted keys produce has 512
    /// bytes, which makes 684 characters.
    /// </summary>
    private const int MaxSignatureLength = 1024;
    private const int MaxDepth = 32;

    /// <summary>
    /// Throws on broken bytes instead of replacing them, so the text that is parsed can't differ
    /// silently from the bytes that were signed.
    /// </summary>
    private static readonly UTF8Encoding StrictUtf8 = new(false, throwOnInvalidBytes: true);

    /// <summary>What a release can ask for.</summary>
    public static IReadOnlyList<string> Capabilities { get; } =
    [
        "state.json.v1", "views.v1", "input.v1", "updates.v1", "economy.v1", "rewards.v1", "scenarios.v1", "tutorials.v1", "analytics.v1",
        "analytics.contexts.v1", "timers.v1", "binary.bulk.v1", "haptics.v1", "presentation.v1", "sdk.bundle.v1", "components.v1", "animation.v1",
        "tutorials.v2", "economy.offers.v2", "economy.iapOffers.v1", "economy.outOfCoins.v1", "rewards.animation.v1", "csharp.registered.v1",
        "csharp.dynamic.v1", "meshes.v1",
    ];

    /// <summary>The publishers' keys that ship with the game.</summary>
    public static JObject LoadTrust()
    {
        var file = ContentFolder.File("settings/DynamicMiniGameTrust.json");
        // Without the file there is no fallback set of keys, so no release can be verified.
        return File.Exists(file) ? ParseObject(File.ReadAllText(file)) : throw new InvalidOperationException("Mini game publisher trust is not configured.");
    }

    /// <summary>
    /// The trust file and the manifest are read under the same depth limit.
    /// </summary>
    public static JObject ParseObject(string json) => StrictJson.ReadObject(json, MaxDepth, "Unexpected trailing manifest data.");

    /// <summary>Gives the manifest of a sound release; all others throw.</summary>
    /// <param name="assets">The files of the event's theme, which older releases sign.</param>
    public static JObject Verify(DynamicMiniGameConfig config, IReadOnlyList<LiveOpThemeAssetData>? assets, JObject trust)
    {
        var release = Require(config.Release, "A signed mini game release is required.");
        var text = (string?)release["manifest"];
        // Checked before decoding, so an oversized text costs no further work.
        if (text is null or { Length: > MaxManifestLength })
            throw new ArgumentException("Invalid release manifest size.");
        // These exact bytes are kept because the signature covers them; JSON written out again
        // could differ in spacing or order. Text that is not Base64 throws a FormatException
        // rather than an ArgumentException.
        var signed = Convert.FromBase64String(text);
        var manifest = ParseObject(StrictUtf8.GetString(signed));

        // The manifest is needed here to compare its key name, before its signature is checked.
        // Nothing else in it is used until the check below has passed.
        using var key = OpenKey((string?)release["keyId"], manifest, trust);
        // A missing or overlong signature is refused before it is decoded. The check is RSA with
        // SHA-256 and PKCS #1 padding over the decoded manifest bytes.
        if ((string?)release["signature"] is not { Length: <= MaxSignatureLength } signature ||
            !key.VerifyData(signed, Convert.FromBase64String(signature), HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1))
            throw new ArgumentException("Invalid mini game release signature.");

        // Integer gives null for a missing field or a quoted number, and null matches none of
        // these, so "1" as a string is refused.
        Check(Integer(manifest["format"]) is 1 or 2 && Integer(manifest["sdkApi"]) == 1 && Integer(manifest["runtimeAbi"]) == 1, "Unsupported mini game runtime contract.");
        // Ties the signed manifest to this configuration, so a valid manifest of another game does
        // not pass. The texts are compared exactly, including upper and lower case.
        Check(
            (string?)manifest["gameType"] == config.Type && (string?)manifest["codeHash"] == config.Hash && !string.IsNullOrWhiteSpace((string?)manifest["releaseId"]),
            "Mini game release identity does not match its content.");
        // The list has to be there but may be empty. One unknown or differently written name
        // refuses the whole release.
        Check(
            manifest["requiredCapabilities"] is JArray { Count: <= 64 } needed && needed.All(entry => entry.Type == JTokenType.String && Capabilities.Contains((string)entry!)),
            "Mini game needs unsupported capabilities.");
        // A release must be able to read what it writes itself: schema 3 with readable schemas 2
        // and 3 passes, with 1 and 2 it does not.
        Check(
            Integer(manifest["stateSchema"]) is >= 0 and var schema && manifest["readableStateSchemas"] is JArray { Count: >= 1 and <= 64 } readable &&
            readable.All(entry => Integer(entry) is >= 0 and <= int.MaxValue) && readable.Any(entry => Integer(entry) == schema),
            "Invalid state compatibility contract.");

        if (Integer(manifest["format"]) == 2)
        {
            // The mere presence of a key is refused, even with null as its value. The assets
            // argument plays no part for this format.
            Check(
                !manifest.ContainsKey("minimumClientVersion") && !manifest.ContainsKey("assets") && !manifest.ContainsKey("requiredAssets"),
                "Client targeting and assets belong in admin configuration.");
            return manifest;
        }

        // A missing list in the manifest stays null and is refused, while a theme without assets
        // counts as empty and needs an empty signed list.
        VerifyAssets(manifest["assets"] as JArray, assets ?? []);
        return manifest;
    }

    /// <summary>The addresses under which an older release allows an asset.</summary>
    public static IReadOnlyList<string> AssetUrls(JToken asset)
    {
        // An asset names either one address or a list. Both together, or neither, fall through to
        // an empty list, which the check below refuses.
        var urls = (asset["url"], asset["urls"]) switch
        {
            ({ } url, null) => [url],
            (null, JArray several) => several,
            _ => (JArray)[],
        };
        // The comparison is ordinal, so the scheme must be in lower case.
        Check(
            urls.Count is >= 1 and <= 4 && urls.All(url => url.Type == JTokenType.String && ((string)url!).StartsWith("https://", StringComparison.Ordinal)),
            "Invalid signed asset URLs.");
        return [.. urls.Select(url => (string)url!)];
    }

    /// <summary>Throws when the release can't read what an earlier one has saved.</summary>
    public static void VerifyState(JObject manifest, DynamicMiniGameDataMap data)
    {
        // Saved data without the key counts as schema 0, so a release that is to continue such
        // data must list 0 as readable. A saved value that is not a whole number throws from the
        // parser.
        var schema = data.Read(StateSchemaKey) is { } saved ? int.Parse(saved, CultureInfo.InvariantCulture) : 0;
        // Comparing with true makes a missing list count as unreadable.
        Check(manifest["readableStateSchemas"]?.Any(entry => Integer(entry) == schema) == true, "Mini game release cannot read the saved state schema.");
    }

    private static RSA OpenKey(string? keyId, JObject manifest, JObject trust)
    {
        // The release and the signed manifest must name the same key, and that key must be in the
        // trust data. All three failures give the same error.
        if (string.IsNullOrEmpty(keyId) || (string?)manifest["keyId"] != keyId || trust["keys"]?[keyId] is not JObject key)
            throw new ArgumentException("Unknown mini game publisher key.");
        // A key without this entry counts as not revoked.
        Check((bool?)key["revoked"] != true, "Mini game publisher key has been revoked.");
        var modulus = Convert.FromBase64String((string?)key["modulus"] ?? "");
        // The length is in bytes: 256 times 8 is 2048 bits, and 512 times 8 is 4096.
        Check(modulus.Length is >= 256 and <= 512, "Publisher key must be RSA-2048 to RSA-4096.");
        // The caller owns the key and has to dispose of it, as Verify does.
        return RSA.Create(new RSAParameters { Modulus = modulus, Exponent = Convert.FromBase64String((string?)key["exponent"] ?? "") });
    }

    private static void VerifyAssets(JArray? signed, IReadOnlyList<LiveOpThemeAssetData> assets)
    {
        // The counts must be equal because Zip below stops at the shorter list and would leave the
        // rest unchecked.
        if (signed == null || signed.Count > 256 || signed.Count != assets.Count)
            throw new ArgumentException("Release asset set mismatch.");
        string? previous = null;
        // Both sides are sorted by name in the same ordinal way, so entries pair up whatever order
        // they were listed in.
        foreach (var (asset, entry) in assets.OrderBy(asset => asset.Name, StringComparer.Ordinal).Zip(signed.OrderBy(entry => (string?)entry["name"], StringComparer.Ordinal)))
        {
            // Sorting puts equal names side by side, so comparing with the previous one finds
            // every duplicate: a, b, b fails at the third.
            Check(asset.Name == (string?)entry["name"] && AssetUrls(entry).Contains(asset.Url) && asset.Name != previous, "Release asset identity mismatch.");
            previous = asset.Name;
        }
    }

    /// <summary>
    /// Only a JSON integer counts; 1.0 is a float and gives null. Comparing null with a number is
    /// false, so callers need no check of their own for missing fields.
    /// </summary>
    private static long? Integer(JToken? token) => token is { Type: JTokenType.Integer } ? (long)token : null;

    private static T Require<T>(T? value, string error) where T : class => value ?? throw new ArgumentException(error);

    private static void Check(bool holds, string error)
    {
        if (!holds)
            throw new ArgumentException(error);
    }
}
