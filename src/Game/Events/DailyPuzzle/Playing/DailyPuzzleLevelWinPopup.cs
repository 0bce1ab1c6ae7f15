using Oravine.Game.Base.Localization;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>A won day, with what it brought.</summary>
public sealed record DailyQuestV2Model(int day = 1, int month = 1, int year = 2021, GenericRewardsData? questRewards = null)
{
    public GenericRewardsData rewards { get; } = questRewards ?? new([]);

    public DateTime GetDateTime() => new(year, month, day);
}

/// <summary>Celebrates a won day: its leaf of the calendar, and its rewards, which are the player's already.</summary>
public sealed class DailyPuzzleLevelWinPopup : PopupViewBase, IPopupDataInitializable<DailyQuestV2Model>
{
    public const string Path = "Popups/DailyPuzzleLevelWinPopup";

    private readonly WinStage _stage = new(lightHeight: 150);
    private readonly WinScreenCongratsLetters _winScreenCongratsContainer = new() { Size = new(820, 180), Offset = new(0, -330) };
    private readonly DailyQuestCard _card = new() { Dock = Side.Top, Offset = new(0, -1000) };
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(170, 36);
    private readonly BigButton _homeButton;
    private readonly ScreenArguments _screenArguments = new();
    private EnvironmentManager _environment = null!;

    private DailyPuzzleLevelWinPopup()
    {
        _homeButton = new(Text.Of("CONTINUE"), OnHomeButton) { Name = "Leave won day", Dock = Side.Top, Offset = new(0, -1900), Active = false };
        _stage.Parts.Content = [_winScreenCongratsContainer, new Podium(art: null, size: 0) { Front = { Content = [_rewardsHolder.Element] } }, _card, _homeButton];
    }

    [Inject]
    public void Inject(EnvironmentManager environment) => _environment = environment;

    public void Initialize(DailyQuestV2Model model)
    {
        InitializeScreenArguments();
        _stage.Open();
        _winScreenCongratsContainer.Prepare(LocalizationUtil.Fill("MONTH_DAY_COMPLETED", ("MONTH", Text.Of($"MONTH_{model.month}")), ("DAY", model.day)));
        _card.Prepare(model.GetDateTime());
        _rewardsHolder.SetRewards(model.rewards);
        _rewardsHolder.Element.Alpha = 0;
    }

    public void InitializeScreenArguments() => (_screenArguments.HideLobby, _screenArguments.IsTimerOn, _screenArguments.Win) = (true, false, true);

    // The first tap counts.
    public void OnHomeButton()
    {
        if (!_homeButton.Interactable)
            return;
        _homeButton.Interactable = false;
        Leave().Forget();
    }

    protected override Task PopIn()
    {
        var view = (Element)Owner;
        view.Alpha = 0;
        return new Sequence().Unscaled().LinkTo(this)
            .Insert(0, view.FadeTo(1, 0.2f))
            .InsertCallback(0.1f, () => _winScreenCongratsContainer.Activate(isSoundOn: true))
            .InsertCallback(0.3f, () => _card.Activate(0.5f))
            .InsertCallback(1.1f, () => _rewardsHolder.Element.PopIn())
            .InsertCallback(1.5f, ShowHomeButton)
            .Finished();
    }

    protected override Task PopOut()
    {
        _stage.Close();
        ((Element)Owner).CatchesTaps = false;
        return WinStage.WaitForCurtain();
    }

    protected override void OnDestroy() => _stage.Close();

    [Template(Path)]
    private static SceneObject Build()
    {
        var popUp = new DailyPuzzleLevelWinPopup();
        return new Slot("Won day") { Inset = default, Tappable = true, Content = [popUp._stage, popUp] };
    }

    private void ShowHomeButton()
    {
        _homeButton.Active = true;
        _homeButton.PopIn();
    }

    private async Task Leave()
    {
        await Wait.UnscaledSeconds(0.01);
        Close();
        await _environment.ReturnToLobbyFromDaily(_screenArguments, LevelState.LevelWon);
    }
}
