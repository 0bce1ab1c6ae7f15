using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.Balance;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Path;

/// <summary>
/// Fills the path of missions, and moves its line from where the player last saw it to where it is now. The path scrolls
/// along, each new mission's row opens as the line passes it, and the claim buttons come last.
/// </summary>
/// <param name="vaultMissionData">The last row.</param>
/// <param name="firstMissionRewardCollected">The buyer has everything, and has seen the paid side open.</param>
/// <param name="triggerVaultActivation">Called when the line reaches the vault.</param>
public sealed partial class QiroPassMissionProgressViewController(
    IQiroPassMissionsAdapter path, IQiroPassBalanceDataProvider balance, QiroPassMainPopupViewData viewData, QiroPassMissionItemData vaultMissionData,
    bool firstMissionRewardCollected, Action triggerVaultActivation)
{
    private const float StartScrollPos = 0;
    private const float MiddleScrollPos = 0.5f;
    private const float EndScrollPos = 1;

    // The first row is taller, and its line begins lower.
    private const float FirstElementStartScrollPos = 0.42f;
    private const float FirstElementMiddleScrollPos = 0.71f;

    private const float LastElementFtueStartScrollPos = 0.55f;
    private const float FtueDelay = 0.5f;

    // The missions whose next row has opened in this run of the line.
    private readonly HashSet<int> _missionIndexAnimationPassed = [];

    public bool IsPlayingMissionProgressAnimation { get; private set; }

    /// <summary>What moves the line just now.</summary>
    public Tween? AnimationProgressTween { get; private set; }

    public bool IsScrollViewScrolling => path.IsDragging || IsPlayingMissionProgressAnimation;

    private QiroPassPathRewardsConfig Config => path.Parameters.PathRewardsConfig;

    private int VaultIndex => viewData.Missions.Find(mission => mission.IsBonusVault)?.MissionIndex ?? viewData.Missions.Count;

    private bool IsPurchased => balance.TryGetPurchased(viewData.Id, out var purchased) && purchased;

    /// <param name="ftueMissionJump">The tutorial begins at the last ordinary mission.</param>
    public void ShowInitialProgress(int qiroPassMissionIndex, bool ftueMissionJump)
    {
        if (!path.IsInitialized || viewData.Missions.Count == 0)
            return;

        var (vault, isOpen) = (VaultIndex, IsPurchased && firstMissionRewardCollected);
        var rewards = viewData.RewardsController;
        List<QiroPassMissionItemData> items =
        [
            .. viewData.Missions.TakeWhile(mission => !mission.IsBonusVault).Select((mission, position) =>
                new QiroPassMissionItemData(viewData.Id, mission, qiroPassMissionIndex, vault - 1, viewData.Source)
                {
                    ElementType = position == 0 ? QiroPassScrollElement.InitialMission : QiroPassScrollElement.InnerMission,
                    PerkAssets = position == 0 ? new(viewData.Settings.Perks, viewData.PerkAssets) : null,
                    FreeRewardClaimed = rewards.IsRewardAlreadyClaimed(position, forPaidPath: false),
                    PaidRewardClaimed = rewards.IsRewardAlreadyClaimed(position, forPaidPath: true),
                    PremiumPassPurchased = isOpen,
                }),
            vaultMissionData,
        ];
        ShowStaticBar(false);
        path.SetQiroPassMissionItems(items);
        path.InitialScrollTo(ftueMissionJump ? viewData.Settings.VaultFirstMissionIndex - 1 : qiroPassMissionIndex);
    }

    /// <param name="currentMissionIndex">The position at which the player last saw the line.</param>
    public async Task ShowProgress(int currentMissionIndex, int newMissionIndex, CancellationToken token)
    {
        var last = VaultIndex - 1;
        if (currentMissionIndex >= newMissionIndex || currentMissionIndex >= last)
            return;

        DisableVaultBarBeforeProgressAnimation(currentMissionIndex);
        ShowStaticBar(true);
        _missionIndexAnimationPassed.Clear();
        IsPlayingMissionProgressAnimation = true;
        try
        {
            if (path.GetRow(currentMissionIndex) is { } row)
                await row.UnlockMissionBorder().WaitAsync(token);
            await Wait.Seconds((int)Config.DelayProgressStartAfterBorderRemove, token);
            await MoveLine(currentMissionIndex, newMissionIndex - currentMissionIndex, newMissionIndex >= last, token);
            if (newMissionIndex < last)
            {
                if (path.GetRow(newMissionIndex) is { } reached)
                    await reached.LockMissionBorder().WaitAsync(token);
                await Wait.Seconds(Config.LastMissionVaultActivationDuration / 2, token);
            }

            await ShowClaimAppearAsync(currentMissionIndex, newMissionIndex, token);
            UpdateMissionProgressInstantly(newMissionIndex);
        }
        finally
        {
            IsPlayingMissionProgressAnimation = false;
        }
    }

    /// <summary>Stops the line, and shows every row as it is with this mission reached.</summary>
    public void UpdateMissionProgressInstantly(int missionIndex)
    {
        AnimationProgressTween?.Kill();
        ShowStaticBar(false);
        var vault = viewData.Settings.VaultFirstMissionIndex;
        for (var position = 0; position < path.Data.Count; position++)
        {
            path.Data[position].CurrentMission = missionIndex + 1 < vault ? missionIndex : vault;
            path.Refresh(position);
        }
    }

    /// <summary>Opens the paid side of every row.</summary>
    /// <param name="token">The pop-up's own: the player may have stopped the line before.</param>
    public async Task UnlockQiroPassPath(int lastMissionIndex, CancellationToken token)
    {
        const int fewestRows = 3;
        if (path.Data.Count < fewestRows)
            return;

        foreach (var item in path.Data)
            item.PremiumPassPurchased = true;
        await PlayRows(0, path.Data.Count - 1, row => row.PlayUnlockPaidPathRewardScenario(), token);

        // The first row has nothing left to claim.
        var first = IsPlayingMissionProgressAnimation ? 0 : 1;
        if (first == 1 && lastMissionIndex > 0)
            path.Refresh(0);
        await PlayRows(first, lastMissionIndex - 1, row => row.PlayPaidRewardClaimAppearScenario(), token);
        await Wait.NextFrame(token);
        SignalBus.Get<QiroPassClaimRewardAppearedSignal>().Invoke();
    }

    /// <summary>Leads a new player's eye from the last ordinary mission back to the first.</summary>
    public async Task PlayIntroFtueTutorialAnimation(CancellationToken token)
    {
        var last = viewData.Settings.VaultFirstMissionIndex - 1;
        var cover = path.Parameters.FtueLock;
        cover?.Active = true;
        try
        {
            await Wait.Seconds(FtueDelay, token);

            // A point so many rows before the last one.
            await Play(Tween.To(-LastElementFtueStartScrollPos, -last, Config.FtueMissionDurationScroll * last, point => ScrollTo(last, point)).Ease(Ease.InOutSine), token);
        }
        finally
        {
            cover?.Active = false;
        }
    }

    /// <summary>The vault's row shows its own progress once the line has come to it.</summary>
    public void DisableVaultBarBeforeProgressAnimation(int currentMissionIndex) =>
        path.GetRow(VaultIndex)?.UpdateMissionProgressStateBar(currentMissionIndex >= VaultIndex);

    private void ShowStaticBar(bool isShown) => path.Parameters.StaticBarElement?.Active = isShown;

    private void ScrollTo(int missionIndex, float point) => path.ScrollTo(missionIndex, Config.NormalizedOffsetFromViewportStart, point);

    private async Task ShowClaimAppearAsync(int currentMissionIndex, int newMissionIndex, CancellationToken token)
    {
        var isPurchased = IsPurchased;
        await PlayRows(currentMissionIndex + 1, newMissionIndex, row => isPurchased
            ? Task.WhenAll(row.PlayFreeRewardClaimAppearScenario(), row.PlayPaidRewardClaimAppearScenario())
            : row.PlayFreeRewardClaimAppearScenario(), token);
        SignalBus.Get<QiroPassClaimRewardAppearedSignal>().Invoke();
    }

    private Task PlayRows(int first, int last, Func<QiroPassMissionRewardsViewHolder, Task> play, CancellationToken token) =>
        Task.WhenAll(Enumerable.Range(first, Math.Max(0, last - first + 1)).Select(path.GetRow).OfType<QiroPassMissionRewardsViewHolder>().Select(play).ToList()).WaitAsync(token);

    private async Task Play(Tween tween, CancellationToken token)
    {
        AnimationProgressTween = tween;
        await tween.Finished(token);
        if (AnimationProgressTween == tween)
            AnimationProgressTween = null;
    }
}
