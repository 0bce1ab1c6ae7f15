using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Events.SeasonPass.Tutorials;
using Oravine.Game.Events.SeasonPass.ViewData;

namespace Oravine.Game.Events.SeasonPass.Views;

// From what the player saw last to what is true now.
public sealed partial class QiroPassMainPopupView
{
    private const double DelayBeforeShowProgress = 0.45;

    private CancellationTokenSource? _missionProgressCancellation;
    private bool _showProgressAnimation;
    private bool _ftueProgressAnimation;

    /// <summary>A place on the path.</summary>
    /// <param name="Progress">The points inside the mission.</param>
    public sealed record ProgressData(int MissionIndex, int Progress);

    /// <summary>Where this opening ends.</summary>
    public ProgressData LastProgressData { get; private set; } = new(0, 0);

    private string ProgressViewKey => $"{EventId}_MissionProgress_";

    private int NewMissionIndex => Math.Clamp(_viewData.State?.MissionIndex ?? 0, 0, _viewData.Missions.Count - 1);

    private int NewProgress => (_viewData.State?.CurrentAmount ?? 0) - _viewData.Missions[NewMissionIndex].StartPoint;

    private bool ShouldShowQiroPassFtue =>
        _config.GetToggle(QiroPassLiveOpConst.FtueKey, false) && !_tutorials.IsTutorialSeen(_viewData.EventSubType) && _viewData.State is { CurrentAmount: 0 }
        && !_viewData.RewardsController.IsRewardAlreadyClaimed(0, forPaidPath: false) && !IsPurchased;

    private ProgressData GetSavedProgress()
    {
        try
        {
            var saved = Json.Read<ProgressData>(Preferences.Current.GetText(ProgressViewKey)) ?? new(0, 0);
            return saved with { MissionIndex = Math.Clamp(saved.MissionIndex, 0, _viewData.Missions.Count - 1) };
        }
        catch (JsonException)
        {
            return new(0, 0);
        }
    }

    private void SaveProgress(ProgressData progress) => Preferences.Current.Set(ProgressViewKey, Json.Write(progress));

    private async Task ShowProgress(ProgressData saved)
    {
        if (ShouldShowQiroPassFtue)
        {
            // Nothing may open over the page before its lesson does.
            AllowButtons(false);
            await ShowInitialProgress(new(1, 0), ftueMissionJump: true);
            await ShowQiroPassFtue();
            return;
        }

        await ShowInitialProgress(saved, ftueMissionJump: false);
        await Wait.Seconds(DelayBeforeShowProgress, DestroyToken);
        await TryShowProgress(saved);
    }

    private Task ShowInitialProgress(ProgressData progress, bool ftueMissionJump)
    {
        var (missions, index) = (_viewData.Missions, progress.MissionIndex);
        var bar = _topBar.Controller.ShowProgress(ItemAt(progress), DestroyToken);
        var reached = missions[index].IsBonusVault ? missions.First(mission => mission.IsBonusVault).MissionIndex : Math.Max(index - 1, 0);
        _missionProgress.ShowInitialProgress(reached, ftueMissionJump);
        _vault.SetVaultInitialProgress();
        return bar;
    }

    private async Task TryShowProgress(ProgressData saved)
    {
        if (saved == LastProgressData)
            return;
        _showProgressAnimation = true;
        var run = _missionProgressCancellation = new();
        var token = run.Token;
        if (saved.MissionIndex != LastProgressData.MissionIndex && saved.MissionIndex < _viewData.Settings.VaultFirstMissionIndex)
            _missionProgress.DisableVaultBarBeforeProgressAnimation(saved.MissionIndex);
        await _topBar.Controller.ShowProgress(CreateProgressBarItems(saved), DestroyToken, token);
        await _missionProgress.ShowProgress(Math.Max(saved.MissionIndex - 1, 0), Math.Max(LastProgressData.MissionIndex - 1, 0), token);
        _showProgressAnimation = false;
    }

    /// <summary>One step for each mission that was passed, and one for the mission that is under way.</summary>
    private List<QiroPassProgressBarItem> CreateProgressBarItems(ProgressData saved)
    {
        var items = new List<QiroPassProgressBarItem>();
        for (var index = saved.MissionIndex; index <= LastProgressData.MissionIndex; index++)
        {
            var isLast = index == LastProgressData.MissionIndex;
            var item = ItemAt(new(index, isLast ? LastProgressData.Progress : LengthOf(index)));
            items.Add(item with
            {
                OldPoints = index == saved.MissionIndex ? saved.Progress : 0,
                Instantly = false,
                TriggerVault = item.IsBonusMission && !items.Exists(earlier => earlier.IsBonusMission),
                IsLastMission = isLast && index == _viewData.Missions.Count - 1,
            });
        }

        return items;
    }

    private QiroPassProgressBarItem ItemAt(ProgressData progress)
    {
        var mission = _viewData.Missions[progress.MissionIndex];
        return new(
            progress.Progress, progress.Progress, LengthOf(progress.MissionIndex), mission.IsBonusVault, mission.IsBonusVault ? mission.BonusVaultPoints : progress.MissionIndex,
            Instantly: true, TriggerVault: false, IsLastMission: false);
    }

    private int LengthOf(int missionIndex) => _viewData.Missions[missionIndex].TargetPoint - _viewData.Missions[missionIndex].StartPoint;

    // A finger on the path is worth more than its animation.
    private void OnBeginScrollViewDrag()
    {
        CloseTooltips(byDrag: true);
        SoundManager.Instance?.StopSoundFx(SoundFxType.NewQiroPassMissionProgress);
        if (!_showProgressAnimation)
            return;
        _showProgressAnimation = false;
        CancelAnimationProgressToken();
        Play(_topBar.Controller.ShowProgress(ItemAt(LastProgressData), DestroyToken));
        var vault = _viewData.Settings.VaultFirstMissionIndex;
        _missionProgress.UpdateMissionProgressInstantly(LastProgressData.MissionIndex < vault ? Math.Max(LastProgressData.MissionIndex - 1, 0) : vault);
    }

    private void CancelAnimationProgressToken()
    {
        if (_missionProgressCancellation == null)
            return;
        _topBar.Controller.CancelProgressBarAnimation();
        _vault.CancelVaultAnimations();
        _missionProgressCancellation.Cancel();
        _missionProgressCancellation.Dispose();
        _missionProgressCancellation = null;
    }

    private async Task ShowQiroPassFtue()
    {
        _ftueProgressAnimation = true;
        SignalBus.Get<SetIsDragEnableSignal>().Invoke(false);
        await _missionProgress.PlayIntroFtueTutorialAnimation(DestroyToken);
        _ftueProgressAnimation = false;
        SignalBus.Get<ShowQiroPassFtueSignal>().Invoke(new(EventId, _viewData.EventType, _viewData.EventSubType, _viewData.Source, _viewData.FtueAsset));
        await Wait.Seconds(DelayBeforeShowProgress, DestroyToken);
        AllowButtons(true);
    }

    private void AllowButtons(bool isAllowed) => _header.InfoButton.CatchesTaps = _header.Activate.Button.CatchesTaps = isAllowed;
}
