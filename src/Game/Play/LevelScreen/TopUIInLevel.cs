using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.Timed;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Stands over the board: the level's name in the colour of its difficulty, the time that is left, a dot for each board, and the golden tiles.</summary>
public sealed class TopUIInLevel : Element, IScreenElement
{
    private readonly BoardProgressController _boards = new() { Dock = Side.Top, Offset = new(40, -146) };
    private Headline? _title;

    public TopUIInLevel() : base("Top")
    {
        (Dock, Size, Offset) = (Side.Top, new(400, 260), new(0, -56));
        Content = [Timer, PausePopUp, _boards, GoldenTiles];
    }

    /// <summary>Seen in levels against the clock.</summary>
    public TimeBaseLevelTimerView Timer { get; } = new() { Dock = Side.Top, Offset = new(-380, -136), Active = false };

    public TimeBaseLevelPausePopUpView PausePopUp { get; } = new();

    public GoldenTileQuestProgressController GoldenTiles { get; } = new() { Dock = Side.Top, Offset = new(380, -136), Size = new(220, 72), Active = false };

    public void Activate()
    {
        EventManager.OnBoardCreated += _boards.CreateBoardProgressItems;
        EventManager.OnBoardChanged += _boards.MoveToBoard;
        EventManager.TimerChanged += Timer.ShowSeconds;
    }

    public void Deactivate()
    {
        EventManager.OnBoardCreated -= _boards.CreateBoardProgressItems;
        EventManager.OnBoardChanged -= _boards.MoveToBoard;
        EventManager.TimerChanged -= Timer.ShowSeconds;
        GoldenTiles.Deactivate();
        _boards.Clear();
    }

    public void SetLevelText(LevelDifficulty difficulty)
    {
        _title?.Destroy();
        _title = new(LevelName.Current, DifficultyLook.ToneOf(difficulty, LevelName.IsRound ? Tone.Violet : Tone.Red), textSize: 58) { Size = new(290, 104), Dock = Side.Top, Offset = new(40, 0) };
        Add(_title);
    }
}
