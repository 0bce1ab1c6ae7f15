/*
 * Checks which mini game releases the host accepts and which it refuses, and with what message.
 * `TestPublisher` signs a manifest with its own RSA key and hands out the matching trust document.
 * A test then changes the configuration, the trust or the manifest and passes them through
 * `DynamicMiniGameConfig.Parse` and `DynamicMiniGameCompatibility.Verify`. Changes made after
 * signing stand for tampering, while changes given to `Sign` are covered by the signature and so
 * reach the contract checks behind it. Saved state, the icon side and the shipped trust have tests
 * of their own.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;
using Oravine.Game.Events.MiniGames.Scripted.Releases;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Tests.Events.Scripted;

public sealed class ReleaseTests
{
    private readonly TestPublisher _publisher = TestPublisher.Shared;

    [Fact]
    public void A_sound_release_gives_its_manifest()
    {
        var config = DynamicMiniGameConfig.Parse(_publisher.Sign("let a = 1;"));

        Assert.Equal("test-release", (string?)DynamicMiniGameCompatibility.Verify(config, null, _publisher.Trust)["releaseId"]);
    }

    [Theory]
    [InlineData("revoked", "Mini game publisher key has been revoked.")]
    [InlineData("unknown key", "Unknown mini game publisher key.")]
    [InlineData("small key", "Publisher key must be RSA-2048 to RSA-4096.")]
    [InlineData("signature", "Invalid mini game release signature.")]
    [InlineData("manifest", "Invalid mini game release signature.")]
    [InlineData("other code", "Mini game release identity does not match its content.")]
    [InlineData("type", "Mini game release identity does not match its content.")]
    [InlineData("unsigned", "A signed mini game release is required.")]
    [InlineData("code", "DynamicMiniGame code hash does not match its UTF-8 contents.")]
    public void What_was_tampered_with_does_not_run(string what, string error)
    {
        // The trust belongs to the shared publisher, so it is cloned before a case edits it;
        // otherwise a key revoked here would stay revoked for the other tests.
        var (config, trust) = (_publisher.Sign("let a = 1;"), (JObject)_publisher.Trust.DeepClone());
        var (release, key) = ((JObject)config["release"]!, (JObject)trust["keys"]![TestPublisher.KeyId]!);
        switch (what)
        {
            case "revoked":
                key["revoked"] = true;
                break;
            case "unknown key":
                trust["keys"] = new JObject { ["another"] = key };
                break;
            case "small key":
                // 255 bytes make 2040 bits, just under the 2048 that the message names as the
                // lower bound.
                key["modulus"] = Convert.ToBase64String(new byte[255]);
                break;
            case "signature":
                // 256 bytes is the length of a genuine RSA-2048 signature, so the refusal comes
                // from the content and not from the size.
                release["signature"] = Convert.ToBase64String(new byte[256]);
                break;
            case "manifest":
                var manifest = Encoding.UTF8.GetString(Convert.FromBase64String((string)release["manifest"]!));
                // The manifest stays readable JSON with a valid key id, but the signature still
                // covers the old bytes.
                release["manifest"] = Convert.ToBase64String(Encoding.UTF8.GetBytes(manifest.Replace("test-release", "other-release")));
                break;
            case "other code":
                config = _publisher.Sign("let b = 2;");
                // Both halves are sound alone: the code matches its own hash and the release is
                // truly signed. Only the `codeHash` in the manifest, taken from the first code,
                // gives the swap away.
                config["release"] = release;
                break;
            case "type":
                config["type"] = "another";
                break;
            case "unsigned":
                config.Remove("release");
                break;
            case "code":
                // The `hash` field is left as it was, so the mismatch lies within the
                // configuration itself, before the release matters.
                config["code"] = "let a = 2;";
                break;
        }

        // Parsing happens inside the lambda, so a refusal counts whether `Parse` or `Verify`
        // raises it.
        var refusal = Assert.Throws<ArgumentException>(() => DynamicMiniGameCompatibility.Verify(DynamicMiniGameConfig.Parse(config), null, trust));
        Assert.Equal(error, refusal.Message);
    }

    [Theory]
    [InlineData("""{"format":3}""", "Unsupported mini game runtime contract.")]
    [InlineData("""{"sdkApi":2}""", "Unsupported mini game runtime contract.")]
    [InlineData("""{"requiredCapabilities":["files.v1"]}""", "Mini game needs unsupported capabilities.")]
    [InlineData("""{"readableStateSchemas":[]}""", "Invalid state compatibility contract.")]
    [InlineData("""{"stateSchema":2.0}""", "Invalid state compatibility contract.")]
    [InlineData("""{"assets":[]}""", "Client targeting and assets belong in admin configuration.")]
    [InlineData("""{"format":1,"assets":[]}""", "Release asset set mismatch.")]
    [InlineData("""{"format":1,"assets":[{"name":"icon","url":"https://a/c"}]}""", "Release asset identity mismatch.")]
    [InlineData("""{"format":1,"assets":[{"name":"icon","url":"https://a/b","urls":["https://a/b"]}]}""", "Invalid signed asset URLs.")]
    [InlineData("""{"format":1,"assets":[{"name":"icon","urls":["https://a/b"]}]}""", null)]
    public void A_release_asks_only_for_what_this_host_has(string changes, string? error)
    {
        var config = DynamicMiniGameConfig.Parse(_publisher.Sign("let a = 1;", JObject.Parse(changes)));
        void Verify() => DynamicMiniGameCompatibility.Verify(config, [new LiveOpThemeAssetData("icon", "https://a/b")], _publisher.Trust);

        if (error == null)
            Verify();
        else
            Assert.Equal(error, Assert.Throws<ArgumentException>(Verify).Message);
    }

    [Fact]
    public void Saved_data_must_be_readable()
    {
        // The list is a set and not a range: with 0 and 2 readable, saved schema 2 passes and 1 is
        // refused. A player without saved data passes too.
        var manifest = JObject.Parse("""{"readableStateSchemas":[0,2]}""");
        DynamicMiniGameCompatibility.VerifyState(manifest, new(null, _ => { }));
        DynamicMiniGameCompatibility.VerifyState(manifest, new("""{"$runtime.stateSchema":2}""", _ => { }));

        Assert.Throws<ArgumentException>(() => DynamicMiniGameCompatibility.VerifyState(manifest, new("""{"$runtime.stateSchema":1}""", _ => { })));
    }

    /// <summary>
    /// Only the exact name as a string is taken. Other casing, a number in quotes, which .NET enum
    /// parsing would accept by itself, and a bare number fall back to `LobbyLeft`.
    /// </summary>
    [Theory]
    [InlineData("\"MetaRight\"", IconContainerType.MetaRight)]
    [InlineData("\"metaright\"", IconContainerType.LobbyLeft)]
    [InlineData("\"99\"", IconContainerType.LobbyLeft)]
    [InlineData("4", IconContainerType.LobbyLeft)]
    public void The_parameters_say_where_the_icon_stands(string side, IconContainerType expected) =>
        Assert.Equal(expected, new DynamicMiniGameConfig { Parameters = new() { ["badgeSide"] = JToken.Parse(side) } }.BadgeSide);

    [Fact]
    public void The_shipped_trust_is_sound() => Assert.NotEmpty((JObject)DynamicMiniGameCompatibility.LoadTrust()["keys"]!);
}

/// <summary>Signs releases with a key of its own.</summary>
internal sealed class TestPublisher
{
    public const string KeyId = "test-key";

    /// <summary>
    /// One instance serves all tests, because generating an RSA key is slow and the trust must
    /// match the key that signed.
    /// </summary>
    public static readonly TestPublisher Shared = new();

    private readonly RSA _key = RSA.Create(2048);

    private TestPublisher()
    {
        // `false` exports the public half alone, which is all that a verifier needs.
        var parts = _key.ExportParameters(false);
        Trust = new()
        {
            ["keys"] = new JObject
            {
                [KeyId] = new JObject { ["modulus"] = Convert.ToBase64String(parts.Modulus!), ["exponent"] = Convert.ToBase64String(parts.Exponent!) },
            },
        };
    }

    public JObject Trust { get; }

    /// <summary>A game's configuration, whose manifest has these changes.</summary>
    public JObject Sign(string code, JObject? changes = null)
    {
        // The same hash goes into the manifest and the configuration, so an untouched result is
        // consistent.
        var hash = DynamicMiniGameConfig.ComputeHash(code);
        var manifest = new JObject
        {
            ["keyId"] = KeyId, ["format"] = 2, ["sdkApi"] = 1, ["runtimeAbi"] = 1, ["gameType"] = "test", ["codeHash"] = hash, ["releaseId"] = "test-release",
            ["requiredCapabilities"] = new JArray("views.v1"), ["stateSchema"] = 1, ["readableStateSchemas"] = new JArray(0, 1),
        };
        // A change replaces a whole top-level value and is not merged into it:
        // `{"readableStateSchemas":[]}` leaves an empty list, not `[0,1]`.
        foreach (var change in changes?.Properties() ?? [])
            manifest[change.Name] = change.Value;
        // These exact bytes are both signed and shipped. Serializing the manifest a second time
        // could alter its whitespace and break the signature.
        var bytes = Encoding.UTF8.GetBytes(manifest.ToString());
        return new()
        {
            ["code"] = code, ["hash"] = hash, ["type"] = "test",
            ["release"] = new JObject
            {
                ["manifest"] = Convert.ToBase64String(bytes), ["keyId"] = KeyId,
                ["signature"] = Convert.ToBase64String(_key.SignData(bytes, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)),
            },
        };
    }
}
