using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Home.Lobby;

/// <summary>The next levels on the valley's path, each with the picture of its board. The nearest one starts the level.</summary>
public sealed class LevelPath : Element
{
    private const int FirstLocked = 3;

    // Where the path runs, from the middle of the display's lower edge, and how wide a marker is at that distance.
    private static readonly (Vector2 Place, float Width)[] Stops =
    [
        (new(-79, 645), 370), (new(238, 1025), 260), (new(-199, 1243), 224), (new(155, 1452), 175), (new(-87, 1600), 146),
    ];

    private readonly LevelMarker[] _markers =
        [.. Stops.Select((stop, i) => new LevelMarker(stop.Width, i == 0 ? PlayButton.Play : null) { Anchor = Side.Bottom, Offset = stop.Place, IsLocked = i >= FirstLocked })];

    private Dictionary<int, Color?[,]?> _pictures = [];
    private LevelBoards _boards = null!;
    private ILevelDifficultyService _difficulty = null!;
    private VedevIvuveConfiguration _configuration = null!;
    private int _progress = -1;
    private bool _arePicturesShown = true;

    public LevelPath() : base("Path")
    {
        Inset = default;
        Now.Name = "Now";
        Now.Content = [Marks.Sparkle(-184, 176, 76), Marks.Sparkle(198, 56, 52), Marks.Sparkle(-206, -70, 40)];
        var light = new Rays { Anchor = Side.Bottom, Offset = Stops[0].Place + new Vector2(0, 200), Size = new(900) };
        Content = [.. _markers.Skip(1).Reverse(), light, Now];
    }

    /// <summary>The level at which the player stands.</summary>
    public LevelMarker Now => _markers[0];

    [Inject]
    public void Inject(LevelBoards boards, ILevelService levels, ILevelDifficultyService difficulty, VedevIvuveConfiguration configuration)
    {
        (_boards, _difficulty, _configuration) = (boards, difficulty, configuration);

        // The lobby lives as long as the game's services do.
        levels.OnLevelDownloaded += _ => _arePicturesShown = false;
    }

    public void Show(int progress)
    {
        (_progress, _arePicturesShown) = (progress, false);
        foreach (var (i, marker) in _markers.Index())
        {
            var difficulty = _difficulty.GetLevelDifficulty(progress + i);
            marker.Number.Text = $"{progress + 1 + i}";
            // The big button names the difficulty of the nearest one.
            marker.Tag = i == 0 ? default : DifficultyLook.NameOf(difficulty);
            marker.Tone = i == 0 ? Tone.Yellow : DifficultyLook.ToneOf(difficulty, i < FirstLocked ? Tone.Violet : Tone.Off);
        }
    }

    // A picture is made when the path is seen and its board has arrived, and only once while it stays on the path.
    protected override void Draw(Painter painter)
    {
        if (_arePicturesShown)
            return;
        _arePicturesShown = true;
        var boards = Enumerable.Range(Math.Max(_progress, 0), _markers.Length).Select(level => (Level: level, Id: _boards.GetId(level))).ToList();
        _pictures = boards.DistinctBy(board => board.Id).ToDictionary(board => board.Id, board => _pictures.GetValueOrDefault(board.Id) ?? PictureOf(board.Level));
        foreach (var (i, marker) in _markers.Index())
            marker.Picture.Cells = _pictures[boards[i].Id] ?? new Color?[0, 0];
    }

    private Color?[,]? PictureOf(int level) => _boards.Preview(level) is { } board ? BoardPicture.Of(board, _configuration) : null;
}
