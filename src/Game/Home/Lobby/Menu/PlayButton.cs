using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The lobby's big button: names the level that comes next, wears the colour of its difficulty, and starts it.</summary>
public sealed class PlayButton : IScreenElement
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LevelDifficultyPlayButtonView _look;
    private readonly Element _multiplier;

    public PlayButton()
    {
        Button = new("", Play) { Name = "Play" };
        _look = new(Button);
        var timeLeft = new Label { Inset = new(16, 16, 0, 0), Style = Lettering.OneLine(36) };
        _multiplier = new Column(20, "Multiplier")
        {
            Anchor = Side.TopRight, Offset = new(20, 20), Active = false,
            Content =
            [
                new Badge("x2") { Scale = new(1.6f) },
                new Plate(Moulds.Pill) { Size = new(170, 56), Content = [timeLeft] },
                new MultiplierTimer(timeLeft),
            ],
        };
        Button.Add(_multiplier);
    }

    public BigButton Button { get; }

    public void Activate()
    {
        _subscriptions.On(SignalBus.Get<RefreshPlayButtonUISignal>(), UpdateViewState);
        _subscriptions.On(SignalBus.Get<MultiplierRewardClaimedSignal>(), UpdateViewState);
        _subscriptions.On(SignalBus.Get<QiroMasterPlayerProgressUpdatedSignal>(), UpdateViewState);
        _subscriptions.On(SignalBus.Get<EnterEGTSignal>(), UpdateViewState);
        UpdateViewState();
    }

    public void Deactivate()
    {
        _subscriptions.Clear();
    }

    /// <summary>Starts the next level, if there is one and the player has a life for it.</summary>
    public static void Play()
    {
        SignalBus.Get<LevelStartHomeClickedSignal>().Invoke();
        PlayButtonLogic.OnPlayAction();
    }

    public void UpdateViewState()
    {
        Button.Text = PlayButtonLogic.State == LobbyButtonState.JoinMaster ? Text.Of("LEAGUE_NAME") : LevelName.Current;
        var difficulty = ServiceLocator.Get<ILevelDifficultyDataService>()?.GetLevelDifficultyForProgress() ?? LevelDifficulty.Normal;
        var isInLeague = ServiceLocator.Get<IQiroMasterProgressService>()?.HasJoined() == true;
        if (ServiceLocator.Get<ILevelProgressService>()?.IsNextLevelBonus() == true)
            _look.ShowTimeBaseLevel();
        else
            _look.Show(LevelDifficultyPlayButtonStateCalculator.CalculatePlayButtonDifficultyState(isInLeague, isAllLevelsCompleted: false, difficulty));
        _multiplier.Active = PreBoosterPopUpUIStateCalculator.ShouldShowRewardMultiplier(
            difficulty, hasMultiplier: ServiceLocator.Get<IRewardMultiplierService>()?.TryGetRemainingSeconds(out _) == true);
    }
}
