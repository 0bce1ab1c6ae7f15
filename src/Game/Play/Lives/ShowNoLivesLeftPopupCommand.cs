using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Lives;

/// <param name="isOutOfLives">Something waits for a life.</param>
/// <param name="onLivesGained">What that is.</param>
/// <param name="allowBulkUse">Free lives of the team are taken right there.</param>
/// <param name="source">Where the player came from, for analytics.</param>
public sealed class NoLivesLeftPopupScreenArguments(bool isOutOfLives, Action? onLivesGained, bool allowBulkUse, string? source) : ScreenArguments
{
    public bool IsOutOfLives { get; } = isOutOfLives;

    public Action? OnLivesGained { get; } = onLivesGained;

    public bool AllowBulkUse { get; } = allowBulkUse;

    public string? Source { get; } = source;
}

/// <summary>Offers lives to who can use them.</summary>
public sealed class ShowNoLivesLeftPopupCommand(bool isOutOfLives, Action? onLivesGained, bool allowBulkUse, string source)
    : PromotionConsumeDependentCommand
{
    protected override bool AbortIfPromotionIsConsumed => isOutOfLives;

    protected override void InvokeTrigger() => SignalBus.Get<OutOfLivesSignal>().Invoke();

    protected override void ExecuteAction()
    {
        if (LifeSystemData.IsInLimitlessLife() || LifeSystemData.IsLivesFull() || (isOutOfLives && LifeSystemData.CanUseLives()))
            return;
        UIContainer.Instance?.ScreenManager.OpenScreen(
            NoLifesleftPopupScreen.Name, new NoLivesLeftPopupScreenArguments(isOutOfLives, onLivesGained, allowBulkUse, source));
    }
}
