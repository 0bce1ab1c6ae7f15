using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Lobby;
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Interface.Screens.Play;

/// <summary>Stands over the board: the level's name in the colour of its difficulty, the time that is left, a dot for each board, and the golden tiles.</summary>
public sealed class TopUIInLevel : Element, IScreenElement
{
    private readonly SecondsToDurationTimerUI _timer;
    private readonly BoardProgressController _boards = new() { Dock = Side.Top, Offset = new(0, -158) };
    private Headline? _title;

    public TopUIInLevel() : base("Top")
    {
        (Dock, Size, Offset) = (Side.Top, new(400, 260), new(0, -84));
        var clock = new Pill("icons/clock", "") { Dock = Side.Top, Offset = new(-380, -136), Size = new(220, 72), Active = false };
        clock.Add(_timer = new(clock.Label));
        Content = [clock, _boards, GoldenTiles];
    }

    public GoldenTileQuestProgressController GoldenTiles { get; } = new() { Dock = Side.Top, Offset = new(380, -136), Size = new(220, 72), Active = false };

    public void Activate()
    {
        EventManager.BoardCreated += _boards.CreateBoardProgressItems;
        EventManager.BoardChanged += _boards.MoveToBoard;
    }

    public void Deactivate()
    {
        EventManager.BoardCreated -= _boards.CreateBoardProgressItems;
        EventManager.BoardChanged -= _boards.MoveToBoard;
        DeActivateTimer();
        GoldenTiles.Deactivate();
        _boards.Clear();
    }

    public void SetLevelText(LevelDifficulty difficulty)
    {
        _title?.Destroy();
        _title = new(LevelName.Current, DifficultyLook.ToneOf(difficulty, Tone.Calm), textSize: 64) { Size = new(400, 132), Dock = Side.Top };
        Add(_title);
    }

    public void ActivateTimer()
    {
        DeActivateTimer();
        _timer.Activate();
        EventManager.TimerChanged += ShowTime;
    }

    public void DeActivateTimer()
    {
        EventManager.TimerChanged -= ShowTime;
        _timer.Deactivate();
    }

    private void ShowTime(double seconds) => _timer.UpdateRemainingSeconds((int)seconds);
}
