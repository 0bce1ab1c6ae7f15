using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Signs the scripted games in content/backend/scripts. Run it after each change of a script or of its manifest:
//   dotnet run --project tools/Scripts
// The private key lies outside of the repository. Where there is none yet, a new pair is made; its public half replaces
// the one in the game's trust, so all games are signed anew each time.

const string KeyFile = "script-key.pem";

var keyFolder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "oravine-publisher");
using var key = OpenKey(Path.Combine(keyFolder, KeyFile));
var parts = key.ExportParameters(includePrivateParameters: false);
var keyId = $"oravine-{Convert.ToHexStringLower(SHA256.HashData(parts.Modulus!))[..12]}";
Write(ContentFolder.File("settings/DynamicMiniGameTrust.json"), new()
{
    ["keys"] = new JObject
    {
        [keyId] = new JObject { ["modulus"] = Convert.ToBase64String(parts.Modulus!), ["exponent"] = Convert.ToBase64String(parts.Exponent!) },
    },
});

foreach (var script in Directory.EnumerateFiles(ContentFolder.File("backend/scripts"), "*.js").Order(StringComparer.Ordinal))
{
    // The game gets the text, without the mark that some editors put before it.
    var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(File.ReadAllText(script))));
    var manifest = JObject.Parse(File.ReadAllText(Path.ChangeExtension(script, ".manifest.json")));
    var type = (string?)manifest["gameType"] ?? throw new InvalidDataException($"The manifest of {script} names no game type.");
    manifest["keyId"] = keyId;
    manifest["codeHash"] = hash;
    manifest["releaseId"] = $"{type}-{hash[..12]}";
    var signed = Encoding.UTF8.GetBytes(manifest.ToString(Formatting.None));
    Write(Path.ChangeExtension(script, ".release.json"), new()
    {
        ["type"] = type,
        ["hash"] = hash,
        ["release"] = new JObject
        {
            ["manifest"] = Convert.ToBase64String(signed),
            ["keyId"] = keyId,
            ["signature"] = Convert.ToBase64String(key.SignData(signed, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)),
        },
    });
    Console.WriteLine($"Signed {Path.GetFileName(script)} as {manifest["releaseId"]}");
}

static RSA OpenKey(string file)
{
    var key = RSA.Create(3072);
    if (File.Exists(file))
    {
        key.ImportFromPem(File.ReadAllText(file));
        return key;
    }

    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    using (var stream = OwnerFile.Create(file))
        stream.Write(Encoding.ASCII.GetBytes(key.ExportPkcs8PrivateKeyPem()));
    Console.WriteLine($"Made a new key: {file}");
    return key;
}

static void Write(string file, JObject content) => File.WriteAllText(file, content.ToString(Formatting.Indented) + "\n");
