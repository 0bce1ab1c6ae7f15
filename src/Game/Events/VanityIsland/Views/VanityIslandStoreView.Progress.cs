using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.VanityIsland.Views;

// What the player sees in the store after building something.
public sealed partial class VanityIslandStoreView
{
    private async Task UpdateStoreUI()
    {
        ScrollRect.Enabled = false;
        try
        {
            await ShowPurchase();
        }
        catch (OperationCanceledException)
        {
            // Closed in the middle of it; what the stage pays is still due.
        }

        await UpdateCompleteSection();
        if (DestroyToken.IsCancellationRequested)
            return;
        ScrollRect.Enabled = true;
        _lastItemClicked = null;
    }

    private async Task ShowPurchase()
    {
        await Wait.Seconds(DelayMillisecondsBeforeUpdateUI / 1000.0, DestroyToken);
        if (HasJustBuilt)
            await _items[_lastItemClicked!].CompleteItem(DestroyToken);
        var before = Math.Max(_indexItemComplete - 1, 0);
        await Task.WhenAll(
            FloatProgressBar.ShowProgressAsync(before, _indexItemComplete, 0, _itemsAmount),
            TextProgressBar.ShowProgressAsync(before, _indexItemComplete, 0, _itemsAmount)).WaitAsync(DestroyToken);
    }

    private async Task UpdateCompleteSection()
    {
        var index = Math.Max(_indexSectionComplete - 1, 0);
        var stage = _currentData.Sections[index];
        if (_lastItemClicked == null || !stage.Completed.Value || !stage.Items.Exists(item => item.Name == _lastItemClicked))
            return;
        try
        {
            await ShowCompletedSection(index, stage);
        }
        finally
        {
            if (AllItemsCompleted)
                SignalBus.Get<VanityIslandOnCompleteAllItemsSignal>().Invoke();
        }
    }

    private async Task ShowCompletedSection(int index, VanityIslandSectionViewData stage)
    {
        var isGone = DestroyToken.IsCancellationRequested;
        if (!isGone && stage.Reward is { } reward)
            CollectablesView.PlayCollectAnimation(_storeSectionsView[index].CollectAnimationAnchor.WorldPosition, reward, DestroyToken).Forget(VanityIslandLiveOp.LogTag);
        SignalBus.Get<VanityIslandSectionClaimRewardsPlayedSignal>().Invoke(stage);
        try
        {
            if (!isGone)
                await ShowProgressOf(index);
        }
        finally
        {
            // Also when the store was closed in the middle of it: the island shows what comes next.
            if (!AllItemsCompleted)
                SignalBus.Get<VanityIslandVisualStageStartedSignal>().Invoke(_currentData.Sections[index + 1]);
        }
    }

    private async Task ShowProgressOf(int index)
    {
        await _storeSectionsView[index].CompleteSection();
        if (DestroyToken.IsCancellationRequested)
            return;
        if (AllItemsCompleted)
        {
            await CompleteBarScenario.ExecuteCommandsSafe();
            if (!DestroyToken.IsCancellationRequested)
                await ClaimGrandprizeScenario.ExecuteCommandsSafe();
            if (!DestroyToken.IsCancellationRequested)
                Close();
            return;
        }

        if (ShouldChangeSection)
            await ScrollTo(CalculateScrollPosition(isFirstAppearAfterSectionCompleted: false));
        await _storeSectionsView[index + 1].UnlockItems(DestroyToken);
    }

    private Task ScrollTo(float position) =>
        Tween.To(ScrollRect.NormalizedPosition.Y, position, ScrollTweenDuration, JumpTo).Ease(Ease.OutQuad).Of(this).Finished();
}
