using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Rewards;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>Pays what the vault has gathered. Only its button closes it.</summary>
public sealed class QiroPassVaultPopupView : PopupViewBase, IPopupDataInitializable<QiroPassVaultPopupViewData>
{
    private readonly Label _coinText = new(name: "Coins") { Style = Lettering.Edged(110), Color = Tone.Yellow.Light };
    private readonly BigButton _claimButton;
    private QiroPassVaultPopupViewData _data = null!;
    private QiroPassRewardData _rewardData = null!;

    public QiroPassVaultPopupView() => _claimButton = new(Text.Of("PASS_CLAIM"), OnClaimButtonPressed) { Name = "Claim vault" };

    public void Initialize(QiroPassVaultPopupViewData data)
    {
        (_data, _rewardData) = (data, data.QiroPassRewardsController!.GetBonusVaultReward());
        _coinText.Text = $"{_rewardData.RewardsData!.Rewards[0].Amount}";
        Report(QiroPassAnalyticsType.VaultPopupOpened);
    }

    public void OnClaimButtonPressed()
    {
        _claimButton.Interactable = false;
        _data.QiroPassRewardsController!.ClaimImmediateRewards(_rewardData, autoClaimed: true);
        SignalBus.Get<QiroPassRewardClaimedMetricSignal>().Invoke(new(QiroPassRewardClaimType.Vault, 1, isFinalClaim: true));
        Report(QiroPassAnalyticsType.VaultPopupClicked, QiroPassLiveOpConst.VaultPopup, "claim_clicked");
        Report(QiroPassAnalyticsType.VaultPopupClosed, QiroPassLiveOpConst.VaultPopup, "claim_clicked");
        SignalBus.Get<QiroPassBonusVaultPopupClosedSignal>().Invoke(_data.Id);
        Close();
    }

    private void Report(QiroPassAnalyticsType type, string page = "", string clickSource = "") =>
        SignalBus.Get<QiroPassAnalyticsSignal>().Invoke(new(_data.Id, type, _data.Source, page, clickSource));

    [Template(PassLayout.Folder + "Vault")]
    private static SceneObject Build()
    {
        var view = new QiroPassVaultPopupView();
        var coins = new Row(20, "Coins") { Content = [new Picture("icons/coin") { Size = new(140), Shadow = 8 }, view._coinText] };
        return MessageLayout.BuildWithScenery(
            view, "Pass vault", Text.Of("PASS_VAULT"), onClose: null, "headers/pass", [PassLayout.Words("PASS_VAULT_TEXT"), coins, view._claimButton]);
    }
}
