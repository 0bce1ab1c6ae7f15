using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelScreen;

/// <summary>Stands over the board: the level's name in the colour of its difficulty, a dot for each board, and the golden tiles.</summary>
public sealed class TopUIInLevel : Element
{
    private readonly BoardProgressController _boards = new() { Dock = Side.Top, Offset = new(40, -146) };
    private readonly GoldenTileQuestProgressController _oldGoldenTiles = new() { Dock = Side.Top, Offset = new(380, -136), Active = false };
    private readonly GoldenTileQuestProgressController _newGoldenTiles = new(hasBar: true) { Dock = Side.Top, Offset = new(380, -136), Active = false };
    private Headline? _title;

    public TopUIInLevel() : base("Top bar")
    {
        Inset = default;
        Content = [_boards, _oldGoldenTiles, _newGoldenTiles];
    }

    /// <summary>Shows the level's bare number.</summary>
    public bool ShowLevelTextWithNumber { get; init; }

    /// <summary>Tells what to do, where no dots stand.</summary>
    public Element? GoalTextView
    {
        get;
        init
        {
            field = value;
            if (value != null)
                Add(value);
        }
    }

    public BoardProgressController GetBoardProgressController => _boards;

    public GoldenTileQuestProgressController GetGoldenTileQuestProgressControllers =>
        ServiceLocator.Get<IConfigDefaultsService>()?.GetToggle("new_tbl_layout", false) == true ? _newGoldenTiles : _oldGoldenTiles;

    public void InitBoardProgress()
    {
        EventManager.OnBoardCreated += OnBoardCreated;
        EventManager.OnBoardChanged += OnBoardChanged;
        EventManager.LevelWinEvent += OnBordWin;
    }

    public void DeactivateBoardProgress()
    {
        EventManager.OnBoardCreated -= OnBoardCreated;
        EventManager.OnBoardChanged -= OnBoardChanged;
        EventManager.LevelWinEvent -= OnBordWin;
        _boards.Clear();
    }

    public void OnBoardCreated(int boardIndex, int boardCount)
    {
        _boards.Active = boardCount > 1;
        GoalTextView?.Active = boardCount < 2;
        _boards.CreateBoardProgressItems(boardIndex, boardCount);
    }

    public void OnBoardChanged(int boardNumber) => _boards.MoveToBoard(boardNumber);

    public void OnBordWin(LevelWinParams win) => _boards.Clear();

    public void HideGoldenTiles()
    {
        _oldGoldenTiles.Deactivate();
        _newGoldenTiles.Deactivate();
    }

    public void SetLevelText(LevelDifficulty difficulty)
    {
        var isRound = LevelName.IsRound;
        var name = ShowLevelTextWithNumber ? $"{(isRound ? PlayerData.Round : PlayerData.Progress) + 1}" : LevelName.Current;
        _title?.Destroy();
        _title = new(name, DifficultyLook.ToneOf(difficulty, isRound ? Tone.Violet : Tone.Red), textSize: 58) { Size = new(290, 104), Dock = Side.Top, Offset = new(40, 0) };
        Add(_title);
    }
}
