using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules.Checks;
using Oravine.Game.Puzzle.View;

namespace Oravine.Game.Play.Levels.Editor;

/// <summary>A shelf with all boards; a tap on one plays it in the game as it is on the disk now.</summary>
internal static class EditorScene
{
    private const int InRow = 3;

    [Scene(4, LevelEditorBootstrap.LevelEditorSceneName)]
    private static SceneObject Build()
    {
        var configuration = VedevIvuveConfiguration.Load();
        var boards = Directory.GetFiles(ContentFolder.File("boards"), "*.json")
            .OrderBy(file => Path.GetFileName(file).IndexOf('-')).ThenBy(file => file, StringComparer.Ordinal).ToList();
        var shelf = new RecyclingList(MakeRow, ShowRow) { Inset = new(0, 0, 330, 0), RowLength = 400, Margin = 30, Spacing = 24 };
        shelf.Show((boards.Count + InRow - 1) / InRow);
        return new Slot("Editor")
        {
            Inset = default,
            Content =
            [
                new Valley(), shelf, new Headline("Boards", Tone.Violet) { Dock = Side.Top, Offset = new(0, -110) },
                Bootstrap(),
            ],
        };

        Element MakeRow() => new Row(24) { Content = [.. Enumerable.Range(0, InRow).Select(_ => (SceneItem)new BoardButton(configuration))] };

        void ShowRow(Element row, int index)
        {
            for (var i = 0; i < InRow; i++)
                ((BoardButton)row.Children[i]).Show(boards.ElementAtOrDefault(index * InRow + i));
        }
    }

    private static SceneObject Bootstrap()
    {
        var wayBack = SmallButton.WithIcon("icons/back", TestLevelService.DispatchReturnToLevelEditor, Tone.Violet);
        // Beside the holder, where no board has anything.
        (wayBack.Name, wayBack.Dock, wayBack.Offset, wayBack.Active) = ("Back to the boards", Side.Left, new(24, -260), false);
        wayBack.Add(new Canvas { OverrideSorting = true, Layer = SortingLayers.Curtain, Order = -1 });
        return new("Bootstrap") { wayBack, new LevelEditorBootstrap(wayBack) };
    }

    private sealed class BoardButton : Button
    {
        private readonly VedevIvuveConfiguration _configuration;
        private readonly MouldPicture _frame = new();
        private readonly Mosaic _picture = new() { Inset = new(30, 30, 30, 90), Radius = 24 };
        private readonly Label _name = new()
        {
            AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-40, 50), Offset = new(0, 52), Style = Lettering.LargeCaption, Color = Palette.Plum,
        };
        private string? _board;
        private int _colorCount;

        public BoardButton(VedevIvuveConfiguration configuration) : base("Board")
        {
            (_configuration, Size) = (configuration, new(330, 390));
            Content = [_picture, _name];
            Clicked += TryBoard;
        }

        public void Show(string? board)
        {
            _board = board;
            (Alpha, CatchesTaps) = board == null ? (0, false) : (1, true);
            if (board == null)
                return;
            Name = Path.GetFileNameWithoutExtension(board);
            _name.Text = Name;
            TryShow(board);
        }

        protected override void Draw(Painter painter) => _frame.Draw(painter, Moulds.OutlinedCard, Rect);

        // It may have been changed since it was drawn. A broken one must not take its maker into the game and leave them there.
        private void TryBoard()
        {
            if (!TryShow(_board!))
                return;
            // After a second tap while the game starts, the first board stays.
            TestLevelService.Board ??= _board;
            TestLevelService.DispatchTestLevel(_colorCount, boosterSelection: false);
        }

        /// <summary>A board that can't be played says why.</summary>
        private bool TryShow(string board)
        {
            try
            {
                var layout = BoardDocument.Read(File.ReadAllText(board), Path.GetFileName(board), _configuration);
                _picture.Cells = BoardPicture.Of(layout, _configuration);
                _colorCount = layout.AvailableColors.Count;
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                (_name.Text, _picture.Cells) = (e.Message, new Color?[0, 0]);
                return false;
            }
        }
    }
}
