/*
 * Shows on the win screen how far the level chest has come, and opens it when it is full.
 * Initialize takes the data and decides whether there is a card; ShowProgressAsync then moves the
 * bar by one level. For a full chest it waits for the popup to close, starts the bar afresh and
 * adds the coins to the shared counter. Inject and Initialize must both have run before the card
 * is shown or its tooltip opened.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>How a win has left the level chest.</summary>
/// <param name="Gifts">What was in it, if this win has filled it. It is the player's already.</param>
public sealed record WinScreenLevelChestData((int Count, int Period) CurrentProgress, IReadOnlyList<GiftData>? Gifts = null);

/// <summary>The win screen's card of the level chest. A chest that needs no levels does not exist, and has no card.</summary>
public sealed class WinScreenLevelChestController : Element
{
    private readonly WinScreenRevampCurrencyController _currencyController;
    private readonly Button _chest;
    private readonly ProgressBarComponent _levelChestProgress;
    private readonly Scenario _showChest;
    private readonly Scenario _hideChest;
    private IPopupService _popups = null!;
    private ILevelChestService _levelChests = null!;
    private WinScreenLevelChestData _data = null!;

    /// <summary>
    /// Starts transparent, since ShowProgressAsync brings the card in. The currency controller
    /// comes from the screen, so coins from the chest join the counter that is already on show.
    /// </summary>
    public WinScreenLevelChestController(WinScreenRevampCurrencyController currencyController) : base("Level chest")
    {
        (_currencyController, Size, Alpha) = (currencyController, new(850, 208), 0);
        _chest = new("Chest", ShowTooltip) { Size = new(210), Content = [new Picture(LevelChestPopupView.ChestArt) { Inset = default }] };
        var panel = new RewardPanel(Text.Of("LEVEL_CHEST"), _chest) { Inset = default };
        _levelChestProgress = new CountedProgressBar(panel.Bar);
        _showChest = new() { _ => _chest.PopIn() };
        _hideChest = new() { _ => _chest.PopOut() };
        Content = [panel, _showChest, _hideChest];
    }

    [Inject]
    public void Inject(IPopupService popups, ILevelChestService levelChests) => (_popups, _levelChests) = (popups, levelChests);

    /// <summary>
    /// A period of zero makes the card inactive, and ShowProgressAsync then returns at once.
    /// </summary>
    public void Initialize(WinScreenLevelChestData data) => (_data, Active) = (data, data.CurrentProgress.Period > 0);

    /// <summary>
    /// The caller can await the whole course, including the time the player keeps the popup open.
    /// </summary>
    public async Task ShowProgressAsync()
    {
        if (!Active)
            return;
        var (count, period) = _data.CurrentProgress;
        this.PopIn(0.25f);
        // The count already includes this win, so the bar starts one lower: for 3 of 5 it goes
        // from 2/5 to 3/5.
        await _levelChestProgress.ShowProgressAsync(count - 1, count, 0, period);
        // Only a full chest goes on: 4 of 5 ends here, 5 of 5 opens the popup.
        if (count < period)
            return;
        // The order matters to the player: the coins are counted up only after the popup is closed
        // and no longer covers the counter.
        await ShowLevelChestPopup();
        await AddCoins(_data.Gifts);
    }

    public void ShowTooltip() => SignalBus.Get<ShowTooltipSignal>().Invoke(new(
        RewardsTooltip.Asset, new RewardsTooltipData(_chest, GetLevelChestRewardsData().Rewards, default), default, CancellationToken.None,
        ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));

    /// <summary>What this win found in the chest; before that, what waits in it.</summary>
    public GenericRewardsData GetLevelChestRewardsData() => new([.. RewardsUtil.CreateGenericRewardsListFromGiftsList(_data.Gifts ?? _levelChests.GetGiftData())]);

    private async Task ShowLevelChestPopup()
    {
        // The chest leaves the card before its opened picture appears in the popup, so it is not
        // seen twice.
        await _hideChest.ExecuteCommands();
        // If no view comes back there is no closing to wait for. The method ends here, and
        // ShowProgressAsync still goes on to the coins.
        if (await _popups.ShowAsync(new ResourceAsset(LevelChestPopupView.Asset), GetLevelChestRewardsData()) is not { } view)
            return;
        await view.WhenClosed();
        // The next one is empty yet.
        _levelChestProgress.SetProgress(0, 0, _data.CurrentProgress.Period);
        await _showChest.ExecuteCommandsSafe();
    }

    /// <summary>
    /// Only the display changes here. Gifts of 50 and 20 coins beside a booster add 70. A missing
    /// list makes the sum null and a chest without coins makes it 0, and both finish at once.
    /// IsDestroyed is checked because the screen may have gone while the popup was open.
    /// </summary>
    private Task AddCoins(IReadOnlyList<GiftData>? gifts) =>
        gifts?.Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount) is { } coins and not 0 && !IsDestroyed
            ? _currencyController.AddCoinsAsync(coins)
            : Task.CompletedTask;
}
