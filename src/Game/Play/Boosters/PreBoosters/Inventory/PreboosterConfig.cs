using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.PreBoosters.Inventory;

/// <summary>The helpers that there are, and the levels that bring them unless the backend says otherwise.</summary>
public static class PreboosterConfig
{
    public const string LogTag = "Prebooster";

    public static IReadOnlyList<PreBoosterKind> Kinds { get; } = [.. Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None)];

    public static int GetDefaultUnlockLevelByKey(string key) => key switch
    {
        "prebooster_bomb_unlock_level" => 5,
        "prebooster_joker_unlock_level" => 6,
        "prebooster_extraskateboard_unlock_level" => 7,
        _ => throw new NotSupportedException($"The value of Unlock level key {key} is not supported."),
    };
}

/// <summary>Where one helper's record lies, and the names under which it is configured and reported.</summary>
/// <param name="InventoryDataGetter">Asked anew each time: a cloud save may put another model in the place of the one before.</param>
public sealed record PreboosterInventoryParams(PreBoosterKind Kind, Func<PreboosterInventoryData> InventoryDataGetter)
{
    public string AnalyticName => $"{Kind}";

    public string TutorialId { get; } = $"{Kind}".ToLowerInvariant();

    public string FeatureToggleKey => $"prebooster_{TutorialId}";

    public string UnlockLevelKey => $"prebooster_{TutorialId}_unlock_level";

    public string InitialInventoryKey => $"prebooster_{TutorialId}_initial_inventory";
}
