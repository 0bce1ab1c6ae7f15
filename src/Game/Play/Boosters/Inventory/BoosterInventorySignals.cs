using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Inventory;

/// <summary>The player wants to buy a booster in a level.</summary>
public sealed class BoosterClickToPurchaseSignal : Signal<BoosterType>;

/// <summary>One of the player's boosters is about to be taken.</summary>
public sealed class BoosterSpentSignal : Signal<BoosterSpentSignal.Payload>
{
    public sealed record Payload(BoosterInventoryHandler Handler);
}

/// <summary>The level that introduces a booster has begun.</summary>
public sealed class BoosterUnlockedSignal : Signal<BoosterType>;

/// <summary>A booster is free for some seconds from now on.</summary>
public sealed class LimitedTimeBoosterActivatedSignal : Signal<LimitedTimeBoosterActivatedSignal.Payload>
{
    public sealed record Payload(BoosterInventoryHandler Handler, int Duration);
}

/// <summary>The pop-up that shows boosters that are free for a while was tapped.</summary>
public sealed class LimitedTimeBoosterPopupClickedSignal : Signal<LimitedTimeBoosterPopupClickedSignal.Payload>
{
    public sealed record Payload(string RewardItems);
}

/// <summary>That pop-up has opened, with so many boosters.</summary>
public sealed class LimitedTimeBoosterPopupOpenedSignal : Signal<LimitedTimeBoosterPopupOpenedSignal.Payload>
{
    public sealed record Payload(string RewardItems, int Amount);
}

/// <summary>A booster that the player can use already has been made free for a while.</summary>
public sealed class LimitedTimeBoosterReadyToUserSignal : Signal;

/// <summary>The level's free use of a booster whose time runs was taken.</summary>
public sealed class LimitedTimeBoosterSpentSignal : Signal<LimitedTimeBoosterSpentSignal.Payload>
{
    public sealed record Payload(BoosterInventoryHandler Handler);
}

/// <summary>As above, with the seconds that its time still runs.</summary>
public sealed class LimitedTimeFreeBoosterUsedSignal : Signal<LimitedTimeFreeBoosterUsedSignal.Payload>
{
    public sealed record Payload(BoosterInventoryHandler Handler, int Duration);
}

/// <summary>A locked booster was tapped, and this is what the player was told.</summary>
public sealed class LockedBoosterIconClickedSignal : Signal<LockedBoosterIconClickedSignal.Payload>
{
    public sealed record Payload(BoosterType BoosterType, string Message);
}

/// <summary>The button of a booster's tutorial was pressed.</summary>
public sealed class BoosterTutorialButtonClickedSignal : Signal<BoosterType>;

/// <summary>A booster was used for nothing in the level that introduces it.</summary>
public sealed class BoosterTutorialFreeUsedSignal : Signal<BoosterType>;

/// <summary>A booster's tutorial has opened.</summary>
public sealed class BoosterTutorialPopupOpenedSignal : Signal<BoosterType>;

/// <summary>The moment for a booster's tutorial has come.</summary>
public sealed class BoosterTutorialTriggerMatchedSignal : Signal<BoosterType>;
