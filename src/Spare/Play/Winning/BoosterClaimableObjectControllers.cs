using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;

namespace Oravine.Game.Play.Winning;

/// <summary>So many of a booster, coming out of a chest.</summary>
public sealed class BoosterClaimableObjectController : ClaimableObjectController
{
    /// <summary>None for a booster that this version doesn't know.</summary>
    public static string? GetBoosterTypeSprite(BoosterType boosterType) =>
        Enum.IsDefined(boosterType) ? GiftLook.IconOf(new(1, (int)boosterType, GiftType.Booster)) : null;

    protected override string? ArtOf(GiftData gift) => GetBoosterTypeSprite((BoosterType)gift.type);

    protected override string AmountOf(GiftData gift) => $"{gift.amount}";
}

/// <summary>A booster that is free for so many minutes, coming out of a chest.</summary>
public sealed class LimitedBoosterClaimableObjectController : ClaimableObjectController
{
    public static string GetBoosterTypeSprite(BoosterType boosterType) => Enum.IsDefined(boosterType)
        ? GiftLook.IconOf(new(1, (int)boosterType, GiftType.LimitedBooster))
        : throw new ArgumentOutOfRangeException(nameof(boosterType), boosterType, null);

    protected override string ArtOf(GiftData gift) => GetBoosterTypeSprite((BoosterType)gift.type);

    protected override string AmountOf(GiftData gift) => GiftLook.Minutes(gift.amount);
}
