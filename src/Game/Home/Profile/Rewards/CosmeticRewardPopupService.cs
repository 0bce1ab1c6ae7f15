using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Profile.Rewards;

/// <summary>Presents each new cosmetic in the lobby, one after another.</summary>
public sealed class CosmeticRewardPopupService(IActionSequencerService sequencer, CosmeticRewardPresentation presentation) : IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<CosmeticItemGrantedSignal>(), OnItemGranted);

    private void OnItemGranted(ICosmeticItemConfig item) => sequencer.AddAction(SequenceKind.Lobby, new CosmeticRewardPopupAction(item, presentation));
}

/// <summary>Shows the item; the player's pictures wear it from then on, also when it could not be shown.</summary>
public sealed class CosmeticRewardPopupAction(ICosmeticItemConfig item, CosmeticRewardPresentation presentation) : GameAction(priority: 0)
{
    private readonly CancellationTokenSource _cancellation = new();
    private IPopupService _popups = null!;
    private IGenericRewardAssetsService _rewardAssets = null!;
    private IPopupView? _popup;

    public override bool ShouldBlockFlow => true;

    [Inject]
    public void Inject(IPopupService popups, IGenericRewardAssetsService rewardAssets) => (_popups, _rewardAssets) = (popups, rewardAssets);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            Show().Forget();
    }

    protected override void OnInterrupted()
    {
        _popup?.Close();
        Complete();
    }

    protected override void Dispose()
    {
        _cancellation.Cancel();
        presentation.Complete(item.Id);
    }

    private async Task Show()
    {
        // An item with a bundle brings its own pop-up; those that ship with the game share one.
        var opening = _rewardAssets.GetAsset(item.Id, "opening") ?? new AddressableAsset(CosmeticRewardPopupView.Asset);
        _popup = await _popups.ShowAsync(opening, item, _cancellation.Token);
        if (IsOver)
        {
            _popup?.Close();
            return;
        }

        if (_popup == null)
            Logger?.Warning($"Cosmetic opening unavailable for {item.Id}; completing reward collection.");
        else if (!_popup.IsClosed)
            await _popup.WhenClosed();
        if (!IsOver)
            await Collect();
        if (!IsOver)
            Complete();
    }

    // Whatever becomes of the flight, the item is the player's.
    private async Task Collect()
    {
        try
        {
            await CollectibleAnimationManager.Instance.PlayCosmeticRewardAsync(item, _cancellation.Token);
        }
        catch (Exception e)
        {
            if (!_cancellation.IsCancellationRequested)
                Logger?.Exception(e, nameof(CosmeticRewardPopupAction));
        }
    }
}
