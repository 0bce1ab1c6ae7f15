/*
 * Adapts the path's row views to the one holder type that the list calls, so that its callers need
 * not know which kind of row they hold. Each holder forwards its calls to the entry view it was
 * built with, and the mission holders also hand that view the pop-up's token. CanPresentModelType
 * ties a holder to one ElementType. A holder overrides just the scenarios that its row can play,
 * and the other calls fall to the base class.
 */
using Oravine.Game.Events.SeasonPass.Path;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The path's first row.</summary>
public sealed class QiroPassStartMissionViewHolder(QiroPassMissionEntryView entryView, CancellationToken popupToken) : QiroPassMissionRewardsViewHolder
{
    public override void UpdateView(QiroPassMissionItemData item)
    {
        // UpdateMissionView takes no item, so SetData has to hand it over first.
        entryView.SetData(item, popupToken);
        entryView.UpdateMissionView();
    }

    public override void UnloadVisualState() => entryView.UnloadVisualState();

    public override bool CanPresentModelType(QiroPassMissionItemData item) => item.ElementType == QiroPassScrollElement.InitialMission;

    public override Task UnlockMissionBorder() => entryView.UnlockMissionBorder();

    public override Task LockMissionBorder() => entryView.LockMissionBorder();

    public override Task PlayUnlockPaidPathRewardScenario() => entryView.PlayUnlockPaidPathRewardScenario();
}

/// <summary>Any later mission.</summary>
public sealed class QiroPassMissionViewHolder(QiroPassMissionEntryView entryView, CancellationToken popupToken) : QiroPassMissionRewardsViewHolder
{
    public override void UpdateView(QiroPassMissionItemData item)
    {
        entryView.SetData(item, popupToken);
        entryView.UpdateMissionView();
    }

    public override void UnloadVisualState() => entryView.UnloadVisualState();

    public override bool CanPresentModelType(QiroPassMissionItemData item) => item.ElementType == QiroPassScrollElement.InnerMission;

    public override Task UnlockMissionBorder() => entryView.UnlockMissionBorder();

    public override Task LockMissionBorder() => entryView.LockMissionBorder();

    public override Task PlayUnlockMissionIndexScenario() => entryView.UnlockMissionIndexScenario();

    public override Task PlayFreeRewardClaimAppearScenario() => entryView.PlayFreeRewardClaimAppearScenario();

    public override Task PlayPaidRewardClaimAppearScenario() => entryView.PlayPaidRewardClaimAppearScenario();

    public override Task PlayUnlockPaidPathRewardScenario() => entryView.PlayUnlockPaidPathRewardScenario();
}

public sealed class QiroPassVaultViewHolder(QiroPassVaultEntryView entryView) : QiroPassMissionRewardsViewHolder
{
    /// <summary>
    /// The vault needs no second call, as its SetData also draws what it has stored.
    /// </summary>
    public override void UpdateView(QiroPassMissionItemData item) => entryView.SetData(item);

    public override void UnloadVisualState() => entryView.UnloadVisualState();

    public override bool CanPresentModelType(QiroPassMissionItemData item) => item.ElementType == QiroPassScrollElement.Vault;

    /// <summary>
    /// Not awaited: the call returns while the lock may still spring open, and the view plays that
    /// only if the lock is showing.
    /// </summary>
    public override void SetVaultUnlockedState(bool passIsPurchased) =>
        entryView.SetVaultUnlockedState(passIsPurchased, playAnimation: true).Forget(QiroPassLiveOpConst.Tag);

    public override void SetVaultInitialProgress() => entryView.SetVaultInitialProgress();

    public override void UpdateMissionProgressStateBar(bool isShown) => entryView.UpdateMissionProgressStateBar(isShown);

    public override void CancelVaultAnimations() => entryView.CancelAnimations();

    public override void PlayVaultActivationAnimation() => entryView.PlayVaultActivationAnimation();

    /// <summary>
    /// With true the safe only jumps and the task is done at once; with false the task lasts until
    /// the bars are filled.
    /// </summary>
    public override Task PlayVaultProgress(bool triggerProgressAnimation) => entryView.SetVaultActive(triggerProgressAnimation);
}
