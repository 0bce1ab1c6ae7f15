/*
 * Puts a track's lives into the warning about a lost level. The achievement decides whether it is
 * shown and supplies the life count, and the view turns that count into one visible item. Nothing
 * is cached: each question reads the state that the progress service holds at that moment.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Realtime;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Events.Progress.Stakes;

/// <summary>The lives of a track, one of which goes with a lost level.</summary>
public sealed class GenericProgressAreYouSureAchievement(
    string id, string type, string subType, IAsset asset, IGenericProgressService genericProgressService, IOfflineService offlineService) : IAreYouSureAchievement
{
    public string Type => type;

    public string SubType => subType;

    public int Amount => 1;

    public IAsset ContentAsset => asset;

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new GenericProgressAreYouSureContentItemData(GenericProgressUtility.GetLife(genericProgressService.GetData(id)?.State));

    /// <summary>
    /// Needs a connection, a known state, at least one mission and a mission at the current index.
    /// Standing on a checkpoint also keeps it hidden.
    /// </summary>
    public bool ShouldDisplay() =>
        !offlineService.IsOffline && genericProgressService.GetData(id) is { State: { } state, Config: { Missions.Count: > 0 } config }
        && GenericProgressUtility.GetMission(config, state.MissionIndex) is { } mission && !GenericProgressAreYouSureController.StandsOnCheckpoint(mission, state);
}

public sealed record GenericProgressAreYouSureContentItemData(int Life) : IAreYouSureContentItemData;

/// <summary>Shows the one of its items that stands for the number of lives.</summary>
/// <param name="items">The first is for one life.</param>
public sealed class GenericProgressAreYouSureContentItemView(IReadOnlyList<SceneObject?> items) : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData)
    {
        // Data of another kind leaves the items as they are.
        if (itemData is not GenericProgressAreYouSureContentItemData { Life: var life })
            return;
        // Two lives show only the item at index 1, since 1 + 1 = 2. Zero lives, or more than there
        // are items, hide them all, and null entries are skipped but still take up their number.
        foreach (var (index, item) in items.Index())
            item?.Active = life == index + 1;
    }
}
