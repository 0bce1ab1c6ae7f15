using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.SeasonPass.Assets;
using Oravine.Game.Events.SeasonPass.Purchases;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Popups;

/// <summary>The path of missions.</summary>
public sealed class QiroPassMainPopupViewController : QiroPassViewController<QiroPassMainPopupViewData, QiroPassOpenMainPopupAction>
{
    private readonly QiroPassSaleResolver _saleResolver;
    private readonly CancellationToken _cancellationToken;

    public QiroPassMainPopupViewController(
        ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, QiroPassAssets assets, IQiroPassRewardsController rewards,
        QiroPassSaleResolver saleResolver, CancellationToken cancellationToken)
        : base(logger, actionSequencer, liveOpData, assets.MainPopup, new()
        {
            SequenceKind = SequenceKind.Lobby, PerkAssets = PerkPictures.Of(assets, withChest: true), RewardsController = rewards, FtueAsset = assets.Ftue,
        })
    {
        (_saleResolver, _cancellationToken) = (saleResolver, cancellationToken);
        UpdateViewData();
    }

    public override QiroPassControllerType ControllerType => QiroPassControllerType.MainPopup;

    /// <summary>An open pop-up goes on showing the progress with which it was opened.</summary>
    public void UpdateServerState(QiroPassLiveOpState state) => ViewData.State = state;

    public void RefreshSale()
    {
        UpdateSale();
        Action?.PopupView?.SetSale();
    }

    protected override QiroPassOpenMainPopupAction CreateAction(IAsset asset)
    {
        UpdateSale();
        return new(asset, ViewData, _cancellationToken);
    }

    protected override void UpdateViewData()
    {
        var data = LiveOpData;
        if (data is not { Config.Missions: { } missions, Settings: { } settings })
        {
            var missing = data.Config?.Missions == null ? "configuration" : "settings";
            Logger.Error($"Attempt for the update data of the Qiro Pass V2 was not successful, {missing} is null.", QiroPassLiveOpConst.Tag);
            return;
        }

        base.UpdateViewData();
        (ViewData.EventType, ViewData.EventSubType) = (data.EventType ?? "", data.EventSubType ?? "");
        (ViewData.DisplayTriggers, ViewData.State, ViewData.Missions, ViewData.Settings) = (data.DisplayTriggers, data.State, missions, settings);
        UpdateSale();
    }

    private void UpdateSale() => ViewData.Sale = _saleResolver.Resolve(LiveOpData).Display;
}

/// <summary>A pop-up that shows what it is given, and asks for nothing more.</summary>
public abstract class QiroPassPlainViewController<TViewData, TAction> : QiroPassViewController<TViewData, TAction>
    where TViewData : QiroPassViewData
    where TAction : GameAction
{
    private readonly Func<IAsset, TViewData, CancellationToken, TAction> _createAction;
    private readonly CancellationToken _cancellationToken;

    protected QiroPassPlainViewController(
        ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, TViewData viewData,
        Func<IAsset, TViewData, CancellationToken, TAction> createAction, CancellationToken cancellationToken)
        : base(logger, actionSequencer, liveOpData, asset, viewData)
    {
        (_createAction, _cancellationToken) = (createAction, cancellationToken);
        UpdateViewData();
    }

    protected override TAction CreateAction(IAsset asset) => _createAction(asset, ViewData, _cancellationToken);
}

/// <summary>Tells the start of a pass, or its end.</summary>
public sealed class QiroPassEventViewController(
    ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, CancellationToken cancellationToken)
    : QiroPassPlainViewController<QiroPassEventPopupViewData, QiroPassOpenEventPopupAction>(
        logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby }, static (popUp, data, end) => new(popUp, data, end), cancellationToken)
{
    public override QiroPassControllerType ControllerType => QiroPassControllerType.StartPopup;
}

/// <summary>What the vault has gathered.</summary>
public sealed class QiroPassVaultPopupViewController(
    ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, IQiroPassRewardsController rewards,
    CancellationToken cancellationToken)
    : QiroPassPlainViewController<QiroPassVaultPopupViewData, QiroPassVaultPopupAction>(
        logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby, QiroPassRewardsController = rewards },
        static (popUp, data, end) => new(popUp, data, end), cancellationToken)
{
    public override QiroPassControllerType ControllerType => QiroPassControllerType.VaultPopup;
}

/// <summary>What was left on the path of an ended pass.</summary>
public sealed class QiroPassEndEventRewardsViewController(
    ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, IQiroPassRewardsController rewards,
    CancellationToken cancellationToken)
    : QiroPassPlainViewController<QiroPassEndEventRewardsPopupViewData, QiroPassEndEventRewardsPopupAction>(
        logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby, QiroPassRewardsController = rewards },
        static (popUp, data, end) => new(popUp, data, end), cancellationToken)
{
    public override QiroPassControllerType ControllerType => QiroPassControllerType.StartPopup;
}

internal static class PerkPictures
{
    public static IReadOnlyDictionary<string, Sprite?> Of(QiroPassAssets assets, bool withChest = false)
    {
        var pictures = new Dictionary<string, Sprite?>
        {
            [QiroPassLiveOpConst.UpgradeLivesPerk] = assets.UpgradeLivesPerk,
            [QiroPassLiveOpConst.GoldenAvatarPerk] = assets.GoldenAvatarPerk,
            [QiroPassLiveOpConst.DailyPuzzleTicketPerk] = assets.DailyPuzzleTicketPerk,
        };
        if (withChest)
            pictures[QiroPassLiveOpConst.GenericChestReplacePerk] = assets.DailyTicketPuzzleForAysPerk;
        return pictures;
    }
}
