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

/// <summary>Tells the start of a pass, or its end.</summary>
public sealed class QiroPassEventViewController : QiroPassViewController<QiroPassEventPopupViewData, QiroPassOpenEventPopupAction>
{
    private readonly CancellationToken _cancellationToken;

    public QiroPassEventViewController(ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, CancellationToken cancellationToken)
        : base(logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby })
    {
        _cancellationToken = cancellationToken;
        UpdateViewData();
    }

    public override QiroPassControllerType ControllerType => QiroPassControllerType.StartPopup;

    protected override QiroPassOpenEventPopupAction CreateAction(IAsset asset) => new(asset, ViewData, _cancellationToken);
}

/// <summary>What the vault has gathered.</summary>
public sealed class QiroPassVaultPopupViewController : QiroPassViewController<QiroPassVaultPopupViewData, QiroPassVaultPopupAction>
{
    private readonly CancellationToken _cancellationToken;

    public QiroPassVaultPopupViewController(
        ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, IQiroPassRewardsController rewards, CancellationToken cancellationToken)
        : base(logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby, QiroPassRewardsController = rewards })
    {
        _cancellationToken = cancellationToken;
        UpdateViewData();
    }

    public override QiroPassControllerType ControllerType => QiroPassControllerType.VaultPopup;

    protected override QiroPassVaultPopupAction CreateAction(IAsset asset) => new(asset, ViewData, _cancellationToken);
}

/// <summary>What was left on the path of an ended pass.</summary>
public sealed class QiroPassEndEventRewardsViewController : QiroPassViewController<QiroPassEndEventRewardsPopupViewData, QiroPassEndEventRewardsPopupAction>
{
    private readonly CancellationToken _cancellationToken;

    public QiroPassEndEventRewardsViewController(
        ILogger logger, IActionSequencerService actionSequencer, QiroPassLiveOpData liveOpData, IAsset asset, IQiroPassRewardsController rewards, CancellationToken cancellationToken)
        : base(logger, actionSequencer, liveOpData, asset, new() { SequenceKind = SequenceKind.Lobby, QiroPassRewardsController = rewards })
    {
        _cancellationToken = cancellationToken;
        UpdateViewData();
    }

    public override QiroPassControllerType ControllerType => QiroPassControllerType.StartPopup;

    protected override QiroPassEndEventRewardsPopupAction CreateAction(IAsset asset) => new(asset, ViewData, _cancellationToken);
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
