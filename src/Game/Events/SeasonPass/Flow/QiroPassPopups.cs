using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Popups;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Flow;

/// <summary>All pop-ups of one pass.</summary>
public sealed class QiroPassPopups(
    ILogger logger, IActionSequencerService sequencer, IPopupService popupService, IIapService products, QiroPassSaleResolver sales,
    QiroPassLiveOpData data, QiroPassAssets assets, IQiroPassRewardsController rewards, CancellationToken cancellationToken)
{
    public QiroPassEventViewController Start { get; } = new(logger, sequencer, data, assets.StartPopup, cancellationToken);

    public QiroPassEventViewController End { get; } = new(logger, sequencer, data, assets.EndPopup, cancellationToken);

    public QiroPassMainPopupViewController Main { get; } = new(logger, sequencer, data, assets, rewards, sales, cancellationToken);

    public QiroPassOfferPopupViewController Offer { get; } = new(logger, popupService, products, data, assets, sales, cancellationToken);

    public QiroPassPerksPopupViewController Perks { get; } = new(logger, popupService, data, assets, cancellationToken);

    public QiroPassVaultPopupViewController Vault { get; } = new(logger, sequencer, data, assets.VaultPopup, rewards, cancellationToken);

    public QiroPassEndEventRewardsViewController EndEventRewards { get; } = new(logger, sequencer, data, assets.ClaimRewardsPopup, rewards, cancellationToken);

    public void UpdateData(QiroPassLiveOpData newer)
    {
        foreach (var popup in (IQiroPassPopupController[])[Start, End, Main, Offer, Perks, Vault, EndEventRewards])
            popup.UpdateData(newer);
    }

    public void UpdateTimer(TimeSpan timeLeft, long nowMs)
    {
        foreach (var popup in (IQiroPassPopupController[])[Start, End, Main, Offer])
            popup.UpdateTimer(timeLeft);
        Offer.UpdateSaleTimer(nowMs);
    }

    public void RefreshSale(long nowMs)
    {
        Offer.RefreshSale(nowMs);
        Main.RefreshSale();
    }
}
