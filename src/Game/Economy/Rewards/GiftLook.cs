using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Economy.Rewards;

/// <summary>How gifts are pictured and counted wherever the player gets some.</summary>
public static class GiftLook
{
    private static readonly SecondsToWatchFormatHandler Durations = new();

    /// <summary>Every kind of gift, with each of its sorts.</summary>
    public static IEnumerable<GiftDataKey> Keys =>
        Enum.GetValues<GiftType>().SelectMany(giftType => Enumerable.Range(0, SortsOf(giftType)).Select(sort => new GiftDataKey(giftType, sort)));

    /// <summary>A booster that this version doesn't know looks like a gift box.</summary>
    public static string IconOf(GiftData gift)
    {
        var sorts = SortsOf(gift.giftType);
        var known = sorts == 1 || (gift.type >= 0 && gift.type < sorts) ? gift : new(gift.amount, 0, GiftType.GiftBox);
        return SimpleGiftDataViewerData.GetGSimpleGiftDataViewerDataWithGiftData(known)!.GiftSprite;
    }

    /// <summary>In words: 1h 30m.</summary>
    public static string Minutes(int minutes) =>
        new DurationFormatterFromMinute(QiroApplication.RootContainer.Resolve<ILocalizationService>()).Format(minutes);

    public static string Seconds(int seconds) => new DurationFormatter(QiroApplication.RootContainer.Resolve<ILocalizationService>()).Format(seconds);

    /// <summary>A number, or the time for which the gift lasts.</summary>
    public static string AmountOf(GiftData gift) => gift.giftType.Unit() switch
    {
        GiftUnit.Seconds => Durations.Format(gift.amount),
        GiftUnit.Minutes => Durations.Format(gift.amount * 60),
        _ => $"{gift.amount}",
    };

    private static int SortsOf(GiftType giftType) => giftType switch
    {
        GiftType.Booster or GiftType.LimitedBooster => Enum.GetValues<BoosterType>().Length,
        GiftType.PreBooster or GiftType.PreBoosterTime or GiftType.NewPrebooster or GiftType.NewLimitedPrebooster => Enum.GetValues<PreBoosterKind>().Length,
        _ => 1,
    };
}
