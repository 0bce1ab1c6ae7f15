namespace Oravine.Game.Base.Common;

/// <summary>Boosters that work for a while instead of once.</summary>
public enum LimitedBoosterType
{
    LimitedMerger = 0,
    LimitedClaw = 1,
    LimitedPropeller = 2,
    LimitedAddSlot = 3,
    None = 4,
}
