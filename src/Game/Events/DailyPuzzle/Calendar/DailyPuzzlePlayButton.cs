using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.DailyPuzzle.Playing;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Events.DailyPuzzle.Calendar;

/// <summary>Plays the day that is chosen in the calendar, or after a lost attempt the same day again.</summary>
public sealed class DailyPuzzlePlayButton : Component
{
    private bool _openedFromFailLevel;
    private DateTime _selectedDailyDateTime;

    public DailyPuzzlePlayButton()
    {
        // A player who leaves the puzzle again loses a ticket.
        Button = new("", StartGame) { Name = "Play day", Size = new(820, 190), Spends = true };
        Button.Add(this);
    }

    public BigButton Button { get; }

    public void Initialize(bool openedFromFailLevel) => _openedFromFailLevel = openedFromFailLevel;

    public void UpdateDate(DateTime date)
    {
        _selectedDailyDateTime = date;
        Button.Text = Text.Of("PLAY_DAY", "Play {0}", DayName.Of(date));
    }

    public void StartGame()
    {
        SignalBus.Get<OnDailyDateTimeChangedSignal>().Invoke(_selectedDailyDateTime);
        if (_openedFromFailLevel)
        {
            SignalBus.Get<DailyPuzzleRetryScreenClickSignal>().Invoke(new(DailyPuzzleViewClickType.Play, default));
            if (BlueHeartsSystemData.CanUseBlueLives)
            {
                new RestartEndPointCommand(ButtonLocation.FailScreenRestartButton, GameState.DAILYQUEST).Execute();
                return;
            }
        }
        else
        {
            DailyPuzzleClicks.Report(DailyPuzzleViewClickType.Play);
        }

        new DailyPuzzlePlayCommand(GameState.DAILYQUEST)
            .InitPreLevelParams(_openedFromFailLevel ? ButtonLocation.FailScreenRestartButton : ButtonLocation.Other, _openedFromFailLevel).Execute();
    }
}
