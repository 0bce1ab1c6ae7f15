using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Gestures;

namespace Oravine.Game.Events.Expedition.World;

/// <summary>The root of a chapter's scene.</summary>
public class ExpeditionChapterHolder : Component
{
    /// <summary>Where the character stands at first.</summary>
    public SceneObject? CharacterContainer { get; init; }

    public IReadOnlyList<ExpeditionSpawnHolder> SpawnHolders { get; init; } = [];

    /// <summary>By spawn id, such as 2_1_3.</summary>
    public IReadOnlyDictionary<string, NonLinearSpawnHolder> NonLinearSpawnHolders { get; init; } = new Dictionary<string, NonLinearSpawnHolder>();
}

/// <summary>The root of the character.</summary>
public class ExpeditionCharacterHolder : Component;

/// <summary>One piece of the line that shows a way.</summary>
public class ExpeditionNavigationPathItem : Component;

/// <summary>The expedition's own controls, over the map.</summary>
public abstract class ExpeditionUiHolder : Component
{
    /// <summary>Shows developers which interaction is selected; usually none.</summary>
    public Label? SelectedInteractionText { get; init; }

    /// <summary>Lets the rewards fly out of a treasure.</summary>
    public abstract Task PlayTreasureRewardFlyUpScenario(GenericRewardsData rewards);

    public abstract void SetActiveState(bool isActive);
}

/// <summary>Brings the settings of a run into the scene.</summary>
/// <param name="InputConfig">How far and how fast gestures have to be.</param>
public sealed record ExpeditionSettingsHolder(ExpeditionInputConfig InputConfig);
