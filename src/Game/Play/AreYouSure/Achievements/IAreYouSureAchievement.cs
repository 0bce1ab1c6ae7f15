using Oravine.Game.Base.Kits;

namespace Oravine.Game.Play.AreYouSure.Achievements;

/// <summary>Something that goes with a lost attempt. It is shown where the configuration lists its type and sub type.</summary>
public interface IAreYouSureAchievement
{
    string Type { get; }

    string SubType { get; }

    int Amount { get; }

    /// <summary>A template with an <see cref="IAreYouSureContentItemView"/> on its root.</summary>
    IAsset ContentAsset { get; }

    /// <summary>Set when a level starts and that template has been loaded.</summary>
    AreYouSureItemTemplate? ContentPrefab { get; set; }

    IAreYouSureContentItemData ContentData { get; }

    bool ShouldDisplay();
}

/// <summary>What the view of an achievement shows.</summary>
public interface IAreYouSureContentItemData;

/// <summary>The reward of an expert level, which also words the line below it.</summary>
public interface IExpertLevelContentItemData : IAreYouSureContentItemData
{
    int CoinReward { get; }

    int CurrentAttempt { get; }

    string GetAttemptHeaderKey();
}

/// <summary>Shows one achievement.</summary>
public interface IAreYouSureContentItemView
{
    void Init(IAreYouSureContentItemData itemData);
}

/// <summary>An achievement as it stood when the pop-up opened.</summary>
public interface IAreYouSureContentItem
{
    IAreYouSureContentItemData ContentData { get; }

    /// <summary>As it is loaded now.</summary>
    AreYouSureItemTemplate? Prefab { get; }
}

public sealed record AreYouSureContentItem(IAreYouSureContentItemData ContentData, Func<AreYouSureItemTemplate?>? GetPrefab) : IAreYouSureContentItem
{
    public AreYouSureItemTemplate? Prefab => GetPrefab?.Invoke();
}
