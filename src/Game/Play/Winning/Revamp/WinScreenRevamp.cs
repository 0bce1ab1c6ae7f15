/*
 * Plays the celebration of a won level as a pop-up and then leads the player on to the next level
 * or the lobby. Initialize fills the views and makes a cancellation source, ShowAsync plays the
 * steps one after another under its token, and WaitForPlayer then checks that a button can be
 * pressed. Initialize has to come first, because ShowAsync does nothing without that source. Close
 * and OnDestroy both go through StopSequence, which sets the source to null; work that runs late
 * reads that null as closed.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Profile.SocialProof;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Winning.Unlocks;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>Celebrates a won level step by step, and then waits for the player. It only shows; the player has it all already.</summary>
public sealed partial class WinScreenRevamp : PopupViewBase, IPopupDataInitializable<WinScreenPopupData>, IWinScreen
{
    public const string Asset = "WinScreenRevamp";

    /// <summary>The one that the puzzle opens.</summary>
    public const string HoleAsset = "WinScreenHole";

    private const string Tag = "WinScreenRevamp";
    private const float ConfettiStartDelay = 0.2f;
    private const float ConfettiSpacingDelay = 0.3f;
    private const float HeaderAnimationDelay = 0.1f;

    private readonly Subscriptions _subscriptions = new();
    private ILogger _logger = null!;
    private IPlayerProgress _progress = null!;
    private IExpertLevelsService _expertLevels = null!;
    private ISocialProofService _socialProof = null!;
    private IGoldenTileService _goldenTiles = null!;
    private IReviewService _reviews = null!;
    private IVibrationManager _vibration = null!;
    private WinScreenExit _exit = null!;
    private WinScreenPopupData _data = null!;
    private CancellationTokenSource? _cancellation;

    /// <summary>From the moment the buttons stand until the screen closes.</summary>
    public bool IsWaitingForPlayer { get; private set; }

    private WinScreenArguments Win => _data.WinScreenArguments;

    private WinScreenFeatureProgressData? ShownFeature => _data.WinScreenFeatureProgressData is { ShouldShowCurrentFeatureProgress: true } data ? data : null;

    [Inject]
    public void Inject(
        ILogger logger, IPlayerProgress progress, IExpertLevelsService expertLevels, ISocialProofService socialProof, IGoldenTileService goldenTiles,
        IReviewService reviews, IVibrationManager vibration, WinScreenExit exit)
    {
        (_logger, _progress, _expertLevels, _socialProof) = (logger, progress, expertLevels, socialProof);
        (_goldenTiles, _reviews, _vibration, _exit) = (goldenTiles, reviews, vibration, exit);
    }

    public void Initialize(WinScreenPopupData data)
    {
        _data = data;
        InitializeView();
        _exit.Reset();
        _cancellation = new();
        // Both the adding and the removing are handed over, so that Clear in StopSequence can
        // detach the screen; otherwise the event would go on calling a closed one.
        _subscriptions
            .On<LevelEntranceDetails>(add => EventManager.LevelInitializeEvent += add, remove => EventManager.LevelInitializeEvent -= remove, OnLevelInitialize)
            .On(SignalBus.Get<GameStateChangedSignal>(), OnGameStateChanged);
    }

    public override async Task ShowAsync()
    {
        // The token is copied because StopSequence clears and disposes its source while this
        // method may still be waiting; the copy goes on telling that it was cancelled.
        if (_cancellation?.Token is not { } token)
            return;
        try
        {
            await base.ShowAsync();
            token.ThrowIfCancellationRequested();
            await PlayViewAnimation(token);
            // Equal indexes mean that the streak has not moved: 2 and 2 only show the place, 2 and
            // 3 play the advance.
            if (Win.HasStreakQuestProgress)
                (Win.StreakQuestPreviousIndex == Win.StreakQuestNextIndex ? _streakQuestShowScenario : _streakQuestAdvanceScenario).ExecuteSafe();
        }
        catch (OperationCanceledException e)
        {
            _logger.Warning($"Win screen animation was cancelled. Exception {e}", Tag);
        }
        catch (Exception e)
        {
            _logger.Error($"Failed during view animation. Exception {e}", Tag);
        }

        // A failed step is only logged, so a broken animation still brings the player to the
        // buttons; a cancelled screen is closed and has nothing to wait for.
        if (!token.IsCancellationRequested)
            WaitForPlayer();
    }

    /// <summary>It stands behind the screens, so that they and their pop-ups can open before it, however many pop-ups there were.</summary>
    public override void SetCanvasOrder(int sortingOrder)
    {
        var canvas = Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Layer, canvas.Order) = (true, SortingLayers.Screens, Math.Min(sortingOrder, OrderManager.FirstScreen));
    }

    public override void Close()
    {
        StopSequence();
        _stage.Close();
        _expertLevelUI.Hide();
        _socialProofWinScreenUI.Hide();
        _rewardedAds.Deactivate();
        base.Close();
    }

    /// <summary>Beginners go on to the next level; all others go home.</summary>
    public void OnTapToContinueButtonClick()
    {
        // The comparison is strict: with a limit of 10, a progress of 10 still goes on to the next
        // level and 11 goes home.
        if (_progress.GetProgress() > BackToLobbyData.Config.firstReturnToLobbyLevel)
            OnHomeButtonDown();
        else
            OnContinueButtonDown();
    }

    /// <summary>The screen stays until the next level stands.</summary>
    public void OnContinueButtonDown() => _exit.Continue(Win, skipPreBooster: true);

    public void OnHomeButtonDown() => _exit.GoHome(Win, leaving: () =>
    {
        SignalBus.Get<WinScreenReturnToLobbyClickedSignal>().Invoke();
        WinScreen.TrySendForceMetaOpenAnalytic();
        _isGoingHome = true;
        Close();
    });

    /// <summary>The offer has granted its coins already.</summary>
    public void OnRewardedAdsShown()
    {
        _rewardedAds.Deactivate();
        ChooseTapButton();
        _currencyController.AddCoinsAsync(_rewardedAds.CoinsAmount).Forget(Tag);
    }

    /// <summary>
    /// The index picks the effect and its delay: 0 fires after 0.2 s, 1 after 0.5 s and 2 after 0.8
    /// s. Unscaled time keeps this rhythm whatever the game's time scale.
    /// </summary>
    public void PlayConfetti(int index) => Tween.Call(ConfettiStartDelay + ConfettiSpacingDelay * index, () =>
    {
        // The screen may close within the delay, and then nothing should burst or vibrate.
        if (_cancellation == null)
            return;
        _confettiEffects[index].Play();
        if (_vibration.SupportsDynamicHaptics())
            _vibration.VibrateLight();
    }).Unscaled().LinkTo(this);

    void IWinScreen.FadeOutScreen() => _stage.FadeOut();

    void IWinScreen.OnClaimButtonDown() => OnRewardedAdsShown();

    protected override void OnDestroy() => StopSequence();

    private void InitializeView()
    {
        _headerText.Prepare(Text.Of(_data.CongratsKey, _data.CongratsMessage).ToString());
        _difficultyText.Text = DifficultyLook.NameOf(Win.Difficulty);
        _timeLeftView.UpdateTimerText(_data.TimeLeft);
        _timeLeftView.Owner.Active = _data.ShowTimeLeft;
        _currencyController.Initialize(_data);
        _streakQuestPresentation.Active = Win.HasStreakQuestProgress;
        if (Win.HasStreakQuestProgress)
            _streakQuestPresentation.Prepare(Win.StreakQuestMultipliers, Win.StreakQuestPreviousIndex, Win.StreakQuestNextIndex, _goldenTiles.GetRemainingDurationAsSeconds());
        _levelChestController.Initialize(_data.LevelChestData);
        _rewardedAds.Activate(Win.CoinReward.Amount, Win.Difficulty, Win.CoinReward.Total);
        _featureProgressController.Active = ShownFeature != null;
        if (ShownFeature != null)
            _featureProgressController.Initialize(ShownFeature);

        // The chest of every few wins has the card while no unlock lies ahead, and one of its own when it is full.
        _contentChest.Activate(this);
        _contentChest.Prepare(ShownFeature == null || Win.ChestGifts.Count > 0 ? Win.ChestProgress : default, multiplier: 0.6f);
        (Win.HasStreakQuestProgress ? _withBottomBannerLayoutScenario : _withoutBottomBannerLayoutScenario).ExecuteSafe();
        (_data.ShowContinueButton ? _showContinueScenario : _hideContinueScenario).ExecuteSafe();
        _qiroMastersScenario.ExecuteSafe();
        _expertLevelUI.Hide();
        _socialProofWinScreenUI.Hide();
    }

    private async Task PlayViewAnimation(CancellationToken token)
    {
        SendWinScreenOpened();
        if (_socialProof.IsEnabled() && Win.SocialProofData is { } proof
            && SocialProofValidationUtil.IsLocalizationKeyValid(proof.LevelWinLocalizationKey, "win-screen UI", _logger))
        {
            _socialProofWinScreenUI.Show(proof);
        }

        // The pause starts together with the header, so the two overlap: a header of 0.05 s is
        // followed by another 0.05 s of waiting, one of 0.5 s by none.
        var headerPause = Wait.UnscaledSeconds(HeaderAnimationDelay, token);
        await Step(_headerAppear.ExecuteCommands());
        await headerPause;
        // A missing reward and one of zero both bring the cat; a reward while expert levels are
        // disabled plays neither animation.
        if (Win.ExpertLevelReward is not { Amount: > 0 } expertReward)
        {
            _catAnimationScenario.ExecuteSafe();
        }
        else if (_expertLevels.IsExpertEnabled())
        {
            await Step(_expertLevelUI.PlayCongratsAnimationAsync(token));
            _expertLevelUI.Show(expertReward.Amount);
        }

        await Step(_multiplierController.ShowMultiplier(_data.Multiplier));
        if (Win.RemainingTilesGold.Amount >= 1)
            await Step(_currencyController.AddGoalBasedExtraCoins(Win.RemainingTilesGold.Amount));
        // The counter starts with EarnedCoin, or with the in-level coins if that is zero, and
        // adding them in that case would count them twice. With 20 earned and 30 in the level this
        // step adds 30 to the 20; with 0 and 30 the counter has started at 30 and the step is left
        // out.
        if (_data is { InLevelEarnedCoin: >= 1, EarnedCoin: >= 1 })
            await Step(_currencyController.AddCoinsAsync(_data.InLevelEarnedCoin));
        if (ShownFeature is { } feature)
        {
            await Step(_featureProgressAppear.ExecuteCommands());
            var progress = _featureProgressController.ShowProgressAsync();
            // A completed feature holds up the chests until its animation ends; a partial one
            // fills while they go on.
            if (feature.CurrentFeatureProgressCompleted)
                await Step(progress);
            else
                progress.Forget(Tag);
        }

        await Step(_levelChestController.ShowProgressAsync());
        await Step(ShowContentChest());
        await Step(_bottomButtonsAppear.ExecuteCommands());

        async Task Step(Task step)
        {
            // WaitAsync gives up waiting on cancellation but does not stop the step itself. The
            // check after it catches a step that was already finished when the screen closed,
            // since WaitAsync then returns normally.
            await step.WaitAsync(token);
            token.ThrowIfCancellationRequested();
        }
    }

    private async Task ShowContentChest()
    {
        // The filling starts in any case, but only a full chest is waited for; otherwise the
        // buttons appear beside it.
        var filling = _contentChest.StartAnimation();
        if (!_contentChest.IsProgressCompleted())
            return;
        await filling.Finished();
        // Turns the callback of ComeBack into something to await. SetResult throws on a second
        // call, so the stage must call it once only; until it does, just the token in Step can end
        // the wait.
        var back = new TaskCompletionSource();
        _contentChest.ClaimRewards(isChestOpen => _stage.ComeBack(isChestOpen, back.SetResult), Win);
        await back.Task;
        // The pattern matches a list of exactly one gift: a lone gift of 50 coins is counted up,
        // but coins beside another gift are not.
        if (Win.ChestGifts is [{ giftType: GiftType.Coin } coins])
            _currencyController.AddCoinsAsync(coins.amount).Forget(Tag);
    }

    private void WaitForPlayer()
    {
        try
        {
            EnsureTapToContinueButtonIsActive();
        }
        catch (Exception e)
        {
            _logger.Exception(e, Tag);
            OnTapToContinueButtonClick();
        }

        // The check above may already have closed the screen, so the source is read again here.
        // Continue can leave the screen open, which is why IsLeaving is asked too before the
        // rating prompt.
        IsWaitingForPlayer = _cancellation != null;
        if (IsWaitingForPlayer && !_exit.IsLeaving)
            _reviews.TryShowRateUs();
    }

    /// <summary>Whatever went wrong before, the player must get away from here.</summary>
    private void EnsureTapToContinueButtonIsActive()
    {
        if (_tapToContinueButton is { IsActive: true, Interactable: true, Alpha: >= 1 } || _tapToContinueButtonRewardedAds is { IsActive: true, Interactable: true })
            return;
        _logger.Error("Tap to continue button is not interactable or not visible", Tag);
        (_tapToContinueButton.Active, _tapToContinueButton.Interactable, _tapToContinueButton.Alpha) = (true, true, 1);
        _tapToContinueButtonRewardedAds.Active = false;
        // After the repair the screen does not wait for a tap but leaves at once.
        OnTapToContinueButtonClick();
    }

    private void OnLevelInitialize(LevelEntranceDetails details)
    {
        // Ends the stay that Continue leaves open: the screen goes once a normal level is
        // initialized and ignores other game states.
        if (details.gameState == GameState.NORMALSEQUENCE)
            Close();
    }

    // The way to the lobby may begin elsewhere, such as in the pop-up of a player without lives.
    private void OnGameStateChanged(GameState from, GameState to)
    {
        if (to == GameState.LOBBY)
            Close();
    }

    private void StopSequence()
    {
        _subscriptions.Clear();
        // The fields are cleared before Cancel, because Cancel can run callbacks at once and these
        // must already find the screen closed. A repeated call finds null and cancels nothing, so
        // OnDestroy can follow Close.
        var cancellation = _cancellation;
        (_cancellation, IsWaitingForPlayer) = (null, false);
        cancellation?.Cancel();
        cancellation?.Dispose();
    }

    private void SendWinScreenOpened() => AppCycleAnalyticsService.Instance.SendWinScreenOpened(
        new(Win.CoinReward.Amount, _rewardedAds.MultiplyCoinsBy, _currencyController.TotalCoinAmount, _rewardedAds.CoinsAmount, "levelWon")
        {
            CurrentUnlockItemName = ShownFeature?.CurrentFeatureName,
            CurrentUnlockItemProgress = ShownFeature?.CurrentFeatureProgress ?? 0,
            CurrentUnlockItemTarget = ShownFeature?.CurrentFeatureTarget ?? 0,
            GaeParameters = GetDisplayedGaeAnalytics(),
        });

    /// <summary>
    /// Null without an active streak banner or an event id, so the report then carries no streak
    /// values at all.
    /// </summary>
    private Dictionary<string, object?>? GetDisplayedGaeAnalytics() => !_streakQuestPresentation.IsActive || string.IsNullOrEmpty(Win.StreakQuestEventId)
        ? null
        : new()
        {
            ["gae_event_id"] = Win.StreakQuestEventId,
            ["gae_multiplier"] = Win.StreakQuestNextMultiplier,
            ["gae_streak"] = Win.StreakQuestWinStreak,
            ["gae_mission_index"] = Win.StreakQuestMissionIndex,
            ["gae_points_earned"] = Win.StreakQuestEarned,
        };
}
