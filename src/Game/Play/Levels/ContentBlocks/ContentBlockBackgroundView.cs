namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>Marks the root of a lobby background.</summary>
public sealed class ContentBlockBackgroundView : Component
{
    /// <summary>The template that a pack's bundle names; it fills the parts "Light" and "Scenery".</summary>
    public const string PackTemplate = "Backgrounds/Pack";

    /// <summary>Which kind of background the lobby has placed.</summary>
    public string? ContentName { get; set; }

    private static Slot Build(string name, params ReadOnlySpan<SceneItem> parts) =>
        new(name) { Inset = default, Content = [new Valley(), .. parts, new ContentBlockBackgroundView()] };

    [Template(ContentBlockBackgroundController.DefaultBackgroundEntry)]
    private static SceneObject Default() => Build("Background");

    [Template(ContentBlockBackgroundController.PitwardenBackgroundEntry)]
    private static SceneObject Pitwarden() => Build("Background", new Plate(Dusk, "Dusk") { Inset = default });

    [Template(PackTemplate)]
    private static SceneObject Pack() => Build(
        "Background", new Picture(name: "Light") { Inset = default, KeepShape = false },
        new Picture(name: "Scenery") { Dock = Side.Top, Size = new(1500, 1000) });

    private static Mould Dusk => new(Color.Hex("#3A2CC4").WithAlpha(0.55f), Color.Hex("#1560B8").WithAlpha(0.22f));
}
