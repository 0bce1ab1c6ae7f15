using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.Boosters.SuperBooster;
using Oravine.Game.Teams.Screens;

namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>Knows what the player unlocks next.</summary>
public interface IWinScreenFeatureProgressService
{
    /// <summary>As it stands right after a win; none when the list of unlocks is missing or broken.</summary>
    WinScreenFeatureProgressData? GetWinScreenFeatureProgressData();

    /// <summary>By the level as the configuration writes it.</summary>
    (bool Found, string? BoosterName) TryGetUnlockedBoosterAtLevel(int level);
}

/// <summary>One thing that opens with the win which brings the player's progress to its level.</summary>
public readonly record struct FeatureUnlock(string? Name, int Level, string? Category);

public sealed class WinScreenFeatureProgressService(
    ILogger logger,
    IReadOnlyConfigurationResolver configuration,
    Lazy<FeatureUnlockDataAsset> looks,
    IGoldenTileService goldenTiles,
    ISuperBoosterService superBooster,
    ITeamsTutorialService teamsTutorial) : IWinScreenFeatureProgressService
{
    private const string Tag = "WinScreenFeatureProgressService";
    private const string Features = "features";
    private const string PreBoosters = "preBoosters";

    private FeatureUnlockElementsWrapper? Section => configuration.AdminConfiguration?.LevelCompleteFeatureUnlock?.FeatureUnlockElementsWrapper;

    public WinScreenFeatureProgressData? GetWinScreenFeatureProgressData()
    {
        if (Section is not { FeatureUnlockElements: { } elements } section)
        {
            logger.Error("FeatureUnlockConfigData is null, feature progress won't be shown", Tag);
            return null;
        }

        var unlocks = GetAllFeaturesSortedList(elements, section.PriorityList);
        var progress = PlayerData.Progress + (PlayerData.QiroMasterJoined() ? Math.Max(0, PlayerData.Round) : 0);
        var previous = unlocks.FindLast(unlock => unlock.Level < progress);
        var position = unlocks.FindIndex(unlock => unlock.Level >= progress);
        var current = position < 0 ? default : unlocks[position];
        var next = unlocks.Skip(position + 1).FirstOrDefault(unlock => unlock.Level > progress);
        return new(
            current.Level - previous.Level, progress - previous.Level, current.Name, next.Level - current.Level, next.Name, previous.Name,
            GetFeatureTypeToViewData(current, WinScreenFeatureType.Current),
            GetFeatureTypeToViewData(next, WinScreenFeatureType.Next),
            GetFeatureTypeToViewData(previous, WinScreenFeatureType.Previous));
    }

    public (bool Found, string? BoosterName) TryGetUnlockedBoosterAtLevel(int level) =>
        Section?.FeatureUnlockElements?.Boosters?.FirstOrDefault(booster => booster.Value == level).Key is { } name ? (true, name) : (false, null);

    /// <summary>All unlocks in the order in which the player meets them, after one that stands for the start.</summary>
    public List<FeatureUnlock> GetAllFeaturesSortedList(FeatureUnlockElements elements, List<string>? priorityList)
    {
        List<FeatureUnlock> unlocks =
        [
            .. Entries(elements.Boosters, "boosters"),
            // Helpers are chosen before the level with which they open.
            .. Entries(elements.PreBoosters, PreBoosters).Select(unlock => unlock with { Level = unlock.Level - 1 }),
            .. Entries(elements.Features, Features).Where(unlock => unlock.Name != FeatureUnlockNames.Teams),
            .. Entries(elements.Blockers, "blockers"),
        ];
        TakeLevelsFromFeatures(unlocks);
        return
        [
            new(FeatureUnlockNames.First, 0, Features),
            .. unlocks
                .OrderBy(unlock => unlock.Level)
                .ThenBy(unlock => unlock.Name != FeatureUnlockNames.Teams)
                .ThenBy(unlock => priorityList?.IndexOf(unlock.Category!) ?? 0),
        ];
    }

    private static IEnumerable<FeatureUnlock> Entries(Dictionary<string, int>? levels, string category) =>
        levels?.Select(entry => new FeatureUnlock(entry.Key, entry.Value, category)) ?? [];

    /// <summary>Three features know their own level better than the list does.</summary>
    private void TakeLevelsFromFeatures(List<FeatureUnlock> unlocks)
    {
        var quest = unlocks.FindIndex(unlock => unlock.Name == FeatureUnlockNames.GoldenTiles);
        if (quest >= 0 && goldenTiles.GetFirstLevelToShow() is { } firstLevel)
            unlocks[quest] = unlocks[quest] with { Level = firstLevel };
        else if (quest >= 0)
            unlocks.RemoveAt(quest);

        var booster = unlocks.FindIndex(unlock => unlock is { Name: FeatureUnlockNames.SuperBooster, Category: Features });
        if (booster >= 0 && superBooster.SuperBoosterConfigData is { } config)
            unlocks[booster] = unlocks[booster] with { Level = config.UnlockLevel };

        if (teamsTutorial.WinScreenUnlockProgress is { } teamsLevel)
            unlocks.Add(new(FeatureUnlockNames.Teams, teamsLevel, Features));
    }

    private FeatureUnlockTypeToView? GetFeatureTypeToViewData(FeatureUnlock unlock, WinScreenFeatureType type) => unlock.Category == "contentBlock"
        ? looks.Value.GetFeatureTypeToViewData($"contentBlock{type}") is { } block ? block with { FeatureUnlockName = unlock.Name! } : null
        : looks.Value.GetFeatureTypeToViewData(unlock.Name);
}
