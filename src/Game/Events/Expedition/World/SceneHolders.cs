using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Cameras;
using Oravine.Game.Events.Expedition.World.Fog;
using Oravine.Game.Events.Expedition.World.Items;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The root of a chapter's scene. It says where things go and what the chapter is made of.</summary>
public class ExpeditionChapterHolder : Component
{
    /// <summary>A layout that was saved for this chapter.</summary>
    public SavedExpeditionChapterHolder? SavedChapterHolder { get; init; }

    public SceneObject? UiContainer { get; init; }

    /// <summary>Holds the character, and says where it stands at first.</summary>
    public SceneObject? CharacterContainer { get; init; }

    /// <summary>Holds the lines that show a way.</summary>
    public SceneObject? NavigationContainer { get; init; }

    public Camera? Camera { get; private set; }

    /// <summary>The camera of the controls over the map, where that is another one.</summary>
    public Camera? HudCamera { get; init; }

    public OrthographicCameraSettings CameraSettings { get; init; } = new();

    /// <summary>The sights whose objects answer a tap on the world.</summary>
    public IReadOnlyList<string> AllowedInputLayers { get; init; } = ExpeditionLayers.Except(ExpeditionLayers.Interface);

    public CameraSizeBounds CameraSizeBounds { get; init; } = new();

    public RectBounds ChapterBounds { get; init; } = new(new(0, 0, 100, 100), 1);

    public CameraTargetFollowingConfig CameraTargetFollowingConfig { get; init; } = new();

    public ManualControlConfig ManualControlConfig { get; init; } = new();

    /// <summary>Cannot be seen; the camera follows it along a line.</summary>
    public CameraTarget? ShadowCameraTarget { get; init; }

    public IReadOnlyList<ExpeditionFogHolder?> FogHolders { get; init; } = [];

    public ScenarioBase? EnterTheExpedition { get; init; }

    public ScenarioBase? NextChapterExpedition { get; init; }

    /// <summary>In the order in which the player goes through them; for chapters without forks.</summary>
    public IReadOnlyList<ExpeditionSpawnHolder> SpawnHolders { get; init; } = [];

    /// <summary>Shows where the player has tapped.</summary>
    public ExpeditionNonLinearClickEffect? ClickFx { get; init; }

    /// <summary>By spawn id, such as 2_1_3.</summary>
    public IReadOnlyDictionary<string, NonLinearSpawnHolder> NonLinearSpawnHolders { get; init; } = new Dictionary<string, NonLinearSpawnHolder>();

    /// <summary>A spawn that was called otherwise when the layout was saved.</summary>
    public string? RenamedSpawnIdFrom { get; init; }

    public string? RenamedSpawnIdTo { get; init; }

    public void SetCamera(Camera? camera) => Camera = camera;

    /// <summary>Puts everything where it stood when the layout was saved.</summary>
    public void UpdateFromSavedConfig(SavedExpeditionChapterHolder savedHolder)
    {
        CharacterContainer?.WorldPosition = savedHolder.CharacterContainerPosition;
        foreach (var (spawn, saved) in SpawnHolders.Zip(savedHolder.Spawns))
            spawn.UpdateFromSavedConfig(saved);
        foreach (var (id, saved) in savedHolder.NonLinearSpawns)
        {
            if (NonLinearSpawnHolders.TryGetValue(id, out var spawn))
                spawn.UpdateFromSavedConfig(saved);
        }
    }
}

/// <summary>The sights by which taps on the interface and on the world are told apart.</summary>
public static class ExpeditionLayers
{
    public const string Interface = SceneObject.DefaultSight;

    /// <summary>All that stands in a chapter.</summary>
    public const string World = "ExpeditionWorld";

    private static readonly string[] All = [Interface, World];

    public static IReadOnlyList<string> Except(params IReadOnlyList<string> layers) => [.. All.Except(layers)];
}

/// <summary>Brings the bar of a loading screen.</summary>
public sealed record ExpeditionLoadingProgressHolder(GenericFloatProgressBar? FloatProgress);

/// <summary>Brings the settings of a run into the scene.</summary>
/// <param name="InputConfig">How far and how fast gestures have to be.</param>
public sealed record ExpeditionSettingsHolder(ExpeditionInputConfig InputConfig);
