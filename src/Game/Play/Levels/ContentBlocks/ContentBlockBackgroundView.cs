namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Marks the root of a lobby background.</summary>
public sealed class ContentBlockBackgroundView : Component
{
    /// <summary>The template that a pack's bundle names; it fills the parts "Light" and "Scenery".</summary>
    public const string PackTemplate = "Backgrounds/Pack";

    private const string EveningPackTemplate = "Backgrounds/EveningPack";

    /// <summary>Which kind of background the lobby has placed.</summary>
    public string? ContentName { get; set; }

    private static Slot Build(Panorama valley, params ReadOnlySpan<SceneItem> parts) =>
        new("Background") { Inset = default, Content = [new Valley(valley), .. parts, new ContentBlockBackgroundView()] };

    [Template(ContentBlockBackgroundController.DefaultBackgroundEntry)]
    private static SceneObject Default() => Build(Valley.Path);

    [Template(ContentBlockBackgroundController.PitwardenBackgroundEntry)]
    private static SceneObject Pitwarden() => Build(Valley.Evening);

    [Template(PackTemplate)]
    private static SceneObject Pack() => BuildPack(Valley.Path);

    [Template(EveningPackTemplate)]
    private static SceneObject EveningPack() => BuildPack(Valley.Evening);

    private static Slot BuildPack(Panorama valley) =>
        Build(valley, new Picture(name: "Light") { Inset = default, KeepShape = false }, new Picture(name: "Scenery") { Dock = Side.Top, Size = new(1500, 1000) });
}
