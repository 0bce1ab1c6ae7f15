using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Oravine.Backend.Content;

namespace Oravine.Backend.Configuration;

/// <summary>A feature's check of its own sections of the game configuration.</summary>
internal interface IGameConfigCheck : IService
{
    /// <summary>Throws the <see cref="Member.Fault"/> of whatever would break the game.</summary>
    void Check(Member sections);
}

/// <summary>What designers set for all players. Each file of the folder holds sections of "gameConfig", and may add to "sectionsControl".</summary>
internal sealed class GameConfigDocument(BackendOptions options, All<IGameConfigCheck> checks) : Document<GameConfig>(options, "game-config")
{
    protected override GameConfig Read(Member root)
    {
        foreach (var check in checks)
            check.Check(root);

        var sections = root.Object();
        var control = root[GameConfig.ControlName].IfPresent?.Object() ?? [];
        sections.Remove(GameConfig.ControlName);
        return new GameConfig(sections, control);
    }
}

/// <summary>One version of the game configuration.</summary>
internal sealed class GameConfig
{
    public const string ControlName = "sectionsControl";

    private readonly JsonObject _control;

    public GameConfig(JsonObject sections, JsonObject control)
    {
        Sections = sections;
        _control = control;
        Version = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Json.Write(ToDocument(_ => true)))))[..16];
    }

    public JsonObject Sections { get; }

    /// <summary>Changes exactly when what the game gets does.</summary>
    public string Version { get; }

    public bool IsOn(string toggle) => (bool?)Sections["featureToggles"]?[toggle] == true;

    public string? Default(string key) => (string?)Sections["gameplayDefaults"]?[key];

    public object ToDocument(Func<string, bool> includesSection) =>
        new { gameConfig = Sections.Where(section => includesSection(section.Key)).ToDictionary(), sectionsControl = _control };
}
