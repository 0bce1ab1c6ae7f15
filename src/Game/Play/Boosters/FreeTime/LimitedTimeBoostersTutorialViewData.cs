using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>One booster that is free for a while.</summary>
/// <param name="ShouldStopTimer">Its time does not run before the player has seen it.</param>
public sealed record LimitedTimeBoosterTutorialViewData(BoosterType BoosterType, int BoosterUnlockLevel, bool ShouldStopTimer);

/// <summary>The boosters that the player is still to be shown as free.</summary>
/// <param name="isBoostersImprovementToggleOn">The boosters stand in the order in which they are unlocked, as their buttons do.</param>
public sealed class LimitedTimeBoostersTutorialViewData(bool isBoostersImprovementToggleOn)
{
    private readonly IComparer<LimitedTimeBoosterTutorialViewData> _comparer =
        isBoostersImprovementToggleOn ? new LimitedTimeBoosterTutorialViewDataComparer() : new DefaultBoosterComparer();

    public bool ShouldShowTutorial { get; private set; }

    public List<LimitedTimeBoosterTutorialViewData> SortedBoosterTypeList { get; } = [];

    public void EnableShowingTutorial() => ShouldShowTutorial = true;

    public void AddBooster(BoosterType boosterType, int unlockLevel, bool shouldStopTimer)
    {
        SortedBoosterTypeList.Add(new(boosterType, unlockLevel, shouldStopTimer));
        SortedBoosterTypeList.Sort(_comparer);
    }
}

/// <summary>By unlock level.</summary>
public sealed class LimitedTimeBoosterTutorialViewDataComparer : IComparer<LimitedTimeBoosterTutorialViewData>
{
    public int Compare(LimitedTimeBoosterTutorialViewData? x, LimitedTimeBoosterTutorialViewData? y) => Nullable.Compare(x?.BoosterUnlockLevel, y?.BoosterUnlockLevel);
}

/// <summary>In the order of the booster types.</summary>
public sealed class DefaultBoosterComparer : IComparer<LimitedTimeBoosterTutorialViewData>
{
    public int Compare(LimitedTimeBoosterTutorialViewData? x, LimitedTimeBoosterTutorialViewData? y) => Nullable.Compare(x?.BoosterType, y?.BoosterType);
}
