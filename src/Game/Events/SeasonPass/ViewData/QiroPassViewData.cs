using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.SeasonPass.ViewData;

/// <summary>What every pop-up of the pass is given. It is made once and kept current, so a view may stay bound to it.</summary>
public abstract class QiroPassViewData
{
    /// <summary>The event's.</summary>
    public string Id { get; set; } = "";

    public int Priority { get; set; }

    /// <summary>What has opened the pop-up.</summary>
    public string Source { get; set; } = "";

    /// <summary>The queue that the pop-up waits in; none for one that opens at once.</summary>
    public SequenceKind SequenceKind { get; init; }

    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    /// <summary>None while the pass has its ordinary price.</summary>
    public QiroPassSaleViewData? Sale { get; set; }
}

public sealed class QiroPassMainPopupViewData : QiroPassViewData
{
    public string EventType { get; set; } = "";

    public string EventSubType { get; set; } = "";

    public List<LiveOpTriggerData>? DisplayTriggers { get; set; }

    public QiroPassLiveOpState? State { get; set; }

    public List<QiroPassMission> Missions { get; set; } = [];

    public QiroPassLiveOpSettings Settings { get; set; } = new();

    /// <summary>The perks' pictures, and the one that stands for a chest.</summary>
    public required IReadOnlyDictionary<string, Sprite?> PerkAssets { get; init; }

    public required IQiroPassRewardsController RewardsController { get; init; }

    public IAsset? FtueAsset { get; init; }
}

/// <summary>For the pop-ups that tell the pass's start and its end.</summary>
public sealed class QiroPassEventPopupViewData : QiroPassViewData;

public sealed class QiroPassOfferPopupViewData : QiroPassViewData
{
    public IReadOnlyList<string>? Perks { get; set; }

    public IReadOnlyDictionary<string, Sprite?>? PerksAssets { get; set; }

    /// <summary>What the purchase brings at once.</summary>
    public GenericRewardsData? Rewards { get; set; }

    public QiroPassOfferInAppData? OfferInAppData { get; set; }

    public string? ImpressionSource { get; set; }

    /// <summary>-1 where the offer stands alone.</summary>
    public int OfferIndex { get; set; } = -1;

    public string? ItemsList { get; set; }

    public BindableProperty<TimeSpan> SaleTimeLeft { get; } = new();
}

public sealed class QiroPassPerksPopupViewData : QiroPassViewData
{
    public IReadOnlyList<string>? Perks { get; set; }

    public IReadOnlyDictionary<string, Sprite?>? PerksSprites { get; set; }
}

public sealed class QiroPassVaultPopupViewData : QiroPassViewData
{
    public IQiroPassRewardsController? QiroPassRewardsController { get; set; }
}

public sealed class QiroPassEndEventRewardsPopupViewData : QiroPassViewData
{
    public IQiroPassRewardsController? QiroPassRewardsController { get; set; }
}

public sealed class QiroPassStoreBannerViewData : QiroPassViewData
{
    public long EndDate { get; init; }

    public GenericRewardsData? Rewards { get; init; }

    public IReadOnlyList<string>? Perks { get; init; }

    public IReadOnlyDictionary<string, Sprite>? PerksAssets { get; init; }

    public QiroPassOfferInAppData? OfferInAppData { get; init; }
}

/// <summary>What a widget shows of an offer.</summary>
public sealed record QiroPassOfferRewardsViewData(IReadOnlyList<string>? Perks, IReadOnlyDictionary<string, Sprite?>? PerksAssets, GenericRewardsData? Rewards);

/// <param name="Price">As the player reads it; none while the store doesn't know the product.</param>
public sealed record QiroPassOfferInAppData(string? Sku, string? Price);

/// <summary>One step of the bar above the path.</summary>
/// <param name="OldPoints">0 for all but the first step.</param>
/// <param name="TargetPoints">With which the bar is full.</param>
/// <param name="IsBonusMission">The mission after this one belongs to the vault.</param>
public readonly record struct QiroPassProgressBarItem(
    int OldPoints, int NewPoints, int TargetPoints, bool IsBonusMission, int RewardText, bool Instantly, bool TriggerVault, bool IsLastMission);
