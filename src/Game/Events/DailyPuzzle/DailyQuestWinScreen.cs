using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Localization;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>
/// Celebrates a won day: its leaf of the calendar, the coins, and how near the month's next gifts are. It only shows; the
/// player has it all already. A tap brings in at once what is still to come.
/// </summary>
public sealed class DailyQuestWinScreen : Screen, IWinScreen
{
    public const string Name = "DailyQuestWinScreen";

    private readonly Celebration _celebration = new(lightHeight: 408);
    private readonly ConfettiRain _confetti = new();
    private readonly WinScreenCongratsLetters _congrats = new() { Size = new(820, 180), Offset = new(0, -330) };
    private readonly DailyQuestCard _card = new() { Dock = Side.Top, Offset = new(0, -600) };
    private readonly WinScreenCurrencyContainer _coins = new("icons/coin", "Coins") { Dock = Side.Top, Offset = new(0, -1180) };
    private readonly WinScreenProgressVisualizerController _milestone = new(ChestType.ChestGold, Text.Of("NEXT_CHEST")) { Dock = Side.Top, Offset = new(0, -1510) };
    private readonly WinScreenContinueButtonController _home = new() { Dock = Side.Top, Offset = new(0, -1862) };
    private readonly WinScreenClaimButtonWithRewarded _claim = new();
    private readonly Slot _content = new("Content") { Inset = default };

    private DailyQuestScreenArguments _won = null!;
    private Tween? _turning;
    private bool _isLeaving;

    private DailyQuestWinScreen()
    {
        _claim.Button.At(Side.Top, 0, -2130);
        _claim.Claimed += OnClaimButtonDown;
        _home.Clicked += OnHomeButtonDown;
        _content.Content = [_congrats, _card, _coins, _milestone, _home, _claim.Button];
    }

    private static WinScreenLifeSystemAnimationsConfigSo Times => WinScreenLifeSystemAnimationsConfigSo.Default;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _won = (DailyQuestScreenArguments)screenArguments!;
        _isLeaving = false;
        MusicManager.Instance?.StopGameMusic();
        ServiceLocator.Get<IAdsManager>()?.HideBanner();
        Prepare();
        _confetti.Play();
        _turning = _celebration.Rays.TurnBy(new(0, 0, 360), 90).Ease(Ease.Linear).Loops(-1).Unscaled();
        ShowEarnings(Sequence!);
    }

    /// <summary>Brings everything in at once.</summary>
    public void Hurry()
    {
        if (Sequence is { IsActive: true } && Sequence.Elapsed >= Times.HurryDelay)
            Sequence.Complete();
    }

    public void FadeOutScreen() => _content.FadeTo(0, 0.2f).Unscaled();

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown() => _coins.AddCoinsSequentially(_claim.Grant(_won.DailyQuestModel.giftData!.amount), 1, Times.CurrencyCountDuration, Ease.Linear);

    // The first tap counts.
    public void OnHomeButtonDown()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        Interstitials.Leave(InterstitialAdTrigger.LevelWin, new ReturnToLobbyCommand(ButtonLocation.DailyBackToLobby, LevelState.LevelWon).Execute);
    }

    protected override void OnClosing()
    {
        _claim.Deactivate();
        _home.Deactivate();
        _milestone.Deactivate();
        ServiceLocator.Get<IAdsManager>()?.ShowBanner();
        _confetti.Stop();
        _turning?.Kill();
    }

    private void Prepare()
    {
        var (day, mission) = (_won.DailyQuestModel.GetDateTime(), _won.Mission);
        _content.Alpha = 1;
        _congrats.Prepare(LocalizationUtil.Fill("MONTH_DAY_COMPLETED", ("MONTH", Text.Of($"MONTH_{day.Month}")), ("DAY", day.Day)));
        _card.Prepare(day);
        _coins.Prepare();
        _milestone.Prepare((_won.CompletedDays - mission.StartPoint, mission.TargetPoint - mission.StartPoint));
        _home.Prepare("CONTINUE", isVisible: true);
        _claim.Deactivate();
    }

    private void ShowEarnings(Sequence sequence)
    {
        CanvasGroup.Alpha = 0;
        var at = Times.CongratsStartTime;
        sequence
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(at, () => _congrats.Activate(isSoundOn: true))
            .InsertCallback(at + 0.2f, () => _card.Activate(0.5f));

        at += Times.CurrencyStartTime + 0.5f;
        sequence
            .InsertCallback(at, () =>
            {
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                _coins.PopIn();
            })
            .Insert(at, _coins.Count(0, _won.DailyQuestModel.giftData!.amount, Times.CurrencyCountDuration));

        at += Times.CurrencyAnimationDuration;
        sequence
            .InsertCallback(at, () => _milestone.PopIn())
            .Insert(at + 0.15f, _milestone.StartAnimation(Times.GiftProgressDuration))
            .OnComplete(() =>
            {
                if (IsShown)
                    _milestone.ClaimRewards(this, _won.Gifts, Times.ChestOpenDelay, ShowButtons);
            });
    }

    private void ShowButtons(bool isChestOpen)
    {
        // The chest may have closed because everything does.
        if (!IsShown)
            return;
        if (isChestOpen)
            _content.FadeTo(1, 0.4f).Unscaled();
        BeginSequence(complete: false)
            .InsertCallback(isChestOpen ? Times.ChestReturnAnimationsContinueDelay : 0, _home.StartAnimation)
            .InsertCallback(0.2f, () => _claim.Activate("DAILY_CLAIM_X3"));
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new DailyQuestWinScreen();
        return new Slot(Name)
        {
            Inset = default,
            Content =
            [
                new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, AnswersHover = false, Content = [screen._celebration] },
                screen._confetti, screen._content, screen,
            ],
        };
    }
}
