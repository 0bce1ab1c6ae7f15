using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>
/// Celebrates a won day of the older quests: its leaf of the calendar and its coins, which are the player's already. A tap
/// brings in at once what is still to come.
/// </summary>
public sealed class DailyQuestWinScreen : Screen, IWinScreen
{
    public const string Name = "DailyQuestWinScreen";

    private const float CongratsStartTime = 0.2f;
    private const float CurrencyStartTime = 1.05f;
    private const float CountSeconds = 1;

    // From the video's button to the one that leads home.
    private const float RewardedButtonSeconds = 0.4f;
    private const float LeavingDelay = 0.01f;

    // Players who still tap shooters would miss the screen otherwise.
    private const float HurryDelay = 0.6f;

    private static readonly DateTime FallbackDay = new(2020, 7, 13);

    private readonly WinStage _stage = new(lightHeight: 408);
    private readonly WinScreenCongratsLetters _congrats = new() { Size = new(820, 180), Offset = new(0, -330) };
    private readonly DailyQuestCard _card = new() { Dock = Side.Top, Offset = new(0, -600) };
    private readonly WinScreenCurrencyContainer _coins = new("icons/coin", "Coins") { Dock = Side.Top, Offset = new(0, -1230) };
    private readonly WinScreenContinueButtonController _home = new() { Dock = Side.Top, Offset = new(0, -1640) };
    private readonly WinScreenClaimButtonWithRewarded _claim = new();

    private EnvironmentManager _environment = null!;
    private DailyQuestScreenArguments? _won;
    private bool _isLeaving;

    private int Coins => _won?.DailyQuestModel.giftData?.amount ?? 0;

    private DailyQuestWinScreen()
    {
        _claim.Button.At(Side.Top, 0, -1910);
        _claim.SetWinScreen(this);
        _home.Clicked += OnHomeButtonDown;
        _stage.Parts.Content = [_congrats, _card, _coins, _home, _claim.Button];
    }

    [Inject]
    public void Inject(EnvironmentManager environment) => _environment = environment;

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _won = screenArguments as DailyQuestScreenArguments;
        _isLeaving = false;
        _stage.Open();
        Prepare();
        ShowEarnings(Sequence!);
    }

    /// <summary>Brings everything in at once.</summary>
    public void Hurry()
    {
        if (Sequence is { IsActive: true } && Sequence.Elapsed >= HurryDelay)
            Sequence.Complete();
    }

    public void FadeOutScreen() => _stage.FadeOut();

    /// <summary>The video was watched: the coins are the player's before they are counted up.</summary>
    public void OnClaimButtonDown() => _coins.AddCoinsSequentially(_claim.Grant(Coins), 1, CountSeconds, Ease.Linear);

    // The first tap counts.
    public void OnHomeButtonDown()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        PlayerData.ClaimCoinQue();
        Sequence?.Kill();
        Tween.Call(LeavingDelay, () => _environment.ReturnToLobbyFromDaily(LastScreenArguments ?? new(), LevelState.LevelWon).Forget()).Unscaled().Of(this);
    }

    protected override void OnClosing()
    {
        _claim.Deactivate();
        _home.Deactivate();
        _stage.Close();
    }

    private void Prepare()
    {
        var day = _won?.DailyQuestModel.GetDateTime() ?? FallbackDay;
        _congrats.Prepare(LocalizationUtil.Fill("MONTH_DAY_COMPLETED", ("MONTH", Text.Of($"MONTH_{day.Month}")), ("DAY", day.Day)));
        _card.Prepare(day);
        _coins.Prepare();
        _home.Prepare("CONTINUE", buttonVisible: true);
        _claim.Deactivate();
    }

    private void ShowEarnings(Sequence sequence)
    {
        CanvasGroup.Alpha = 0;
        var at = CongratsStartTime;
        sequence
            .Insert(0, CanvasGroup.FadeTo(1, 0.2f))
            .InsertCallback(at, () => _congrats.Activate(isSoundOn: true))
            .InsertCallback(at + 0.2f, () => _card.Activate(0.5f));

        at = CurrencyStartTime;
        sequence
            .InsertCallback(at, () =>
            {
                SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
                _coins.PopIn();
            })
            .Insert(at, _coins.Count(0, Coins, CountSeconds));

        sequence.OnComplete(() =>
        {
            if (IsShown)
                ShowButtons();
        });
    }

    private void ShowButtons() => BeginSequence(complete: false)
        .InsertCallback(0, () => _claim.Activate("DAILY_CLAIM_X3"))
        .InsertCallback(RewardedButtonSeconds, _home.StartAnimation);

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new DailyQuestWinScreen();
        screen._stage.Backdrop.Add(new Button("Hurry", screen.Hurry) { Inset = default, PressedScale = 1, AnswersHover = false });
        return new Slot(Name) { Inset = default, Content = [screen._stage, screen] };
    }
}
