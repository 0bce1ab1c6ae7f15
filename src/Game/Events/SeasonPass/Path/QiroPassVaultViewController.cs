using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Path;

/// <summary>Makes the vault's row at the end of the path, and tells it what to play while it is in sight.</summary>
public sealed class QiroPassVaultViewController(IQiroPassMissionsAdapter path, QiroPassMainPopupViewData viewData)
{
    private QiroPassMissionRewardsViewHolder? _vaultViewHolder;

    // The row in sight is kept, for the pop-up speaks to it until it closes.
    private QiroPassMissionRewardsViewHolder? VaultRow => _vaultViewHolder ??= path.GetRow(viewData.Settings.VaultFirstMissionIndex);

    /// <param name="isOpen">The pass is bought, and the player has seen the paid side open.</param>
    /// <param name="previousMissionIndex">The mission that the player last saw in the pop-up.</param>
    /// <param name="previousMissionProgress">The points inside it.</param>
    public QiroPassMissionItemData CreateVaultMission(bool isOpen, int previousMissionIndex, int previousMissionProgress)
    {
        var (settings, missions) = (viewData.Settings, viewData.Missions);
        var state = viewData.State ?? new();
        var current = missions[Math.Clamp(state.MissionIndex, 0, missions.Count - 1)];
        var collected = state.CurrentAmount >= current.TargetPoint ? state.MissionIndex : state.MissionIndex - 1;
        var shown = missions[Math.Clamp(Math.Max(state.MissionIndex, settings.VaultFirstMissionIndex), 0, missions.Count - 1)];
        return new(viewData.Id, shown, state.MissionIndex, settings.VaultFirstMissionIndex - 1, viewData.Source)
        {
            ElementType = QiroPassScrollElement.Vault,
            PremiumPassPurchased = isOpen,
            QiroPassVaultData = new(
                GetVaultValue(previousMissionIndex - 1), Math.Max(previousMissionIndex, settings.VaultFirstMissionIndex), GetVaultValue(collected), settings.VaultMaxSize,
                ActivateVault: state.MissionIndex >= settings.VaultFirstMissionIndex, settings.AllowPartialVaultCollection,
                ProgressUpToDate: state.MissionIndex == previousMissionIndex && state.CurrentAmount - current.StartPoint == previousMissionProgress),
        };
    }

    public void SetVaultInitialProgress() => VaultRow?.SetVaultInitialProgress();

    public void SetVaultUnlockedState(bool passIsPurchased) => VaultRow?.SetVaultUnlockedState(passIsPurchased);

    public void PlayVaultActivationAnimation() => VaultRow?.PlayVaultActivationAnimation();

    public void CancelVaultAnimations() => VaultRow?.CancelVaultAnimations();

    public Task PlayUpdateProgress(bool triggerProgressAnimation) => VaultRow?.PlayVaultProgress(triggerProgressAnimation) ?? Task.CompletedTask;

    private int GetVaultValue(int lastMission) =>
        viewData.Missions.Where(mission => mission.IsBonusVault && mission.MissionIndex <= lastMission).Sum(mission => mission.BonusVaultPoints);
}
