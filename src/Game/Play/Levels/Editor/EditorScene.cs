using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Checks;

namespace Oravine.Game.Play.Levels.Editor;

/// <summary>A shelf with all boards; a tap on one plays it in the game as it is on the disk now.</summary>
internal static class EditorScene
{
    private const int InRow = 3;

    // Enough to keep the edges of the cells sharp.
    private const int CellPixels = 8;

    private static readonly Mould Frame = new(Color.White) { LipColor = Palette.Haze, Radius = 44, Lip = 12, Drop = 10 };

    [Scene(4, LevelEditorBootstrap.LevelEditorSceneName)]
    private static SceneObject Build()
    {
        var configuration = VedevIvuveConfiguration.Load();
        var boards = Directory.GetFiles(ContentFolder.File("boards"), "*.json").Order(StringComparer.Ordinal).ToList();
        var shelf = new RecyclingList(MakeRow, ShowRow) { Inset = new(0, 0, 330, 0), RowLength = 400, Margin = 30, Spacing = 24 };
        shelf.Show((boards.Count + InRow - 1) / InRow);
        return new Slot("Editor")
        {
            Inset = default,
            Content =
            [
                Scenery.Stretched("backgrounds/lobby-sky"), shelf, new Headline("Boards", Tone.Violet) { Dock = Side.Top, Offset = new(0, -110) },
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
        private readonly Picture _picture = new() { Inset = new(34, 34, 34, 92), KeepShape = true };
        private readonly Label _name = new() { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-40, 50), Offset = new(0, 52), Style = Lettering.LargeCaption, Color = Palette.Plum };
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
            _picture.Sprite = Draw(board);
        }

        protected override void Draw(Painter painter) => _frame.Draw(painter, Frame, Rect);

        // It may have been changed since it was drawn. A broken one must not take its maker into the game and leave them there.
        private void TryBoard()
        {
            _picture.Sprite = Draw(_board!);
            if (_picture.Sprite == null)
                return;
            // After a second tap while the game starts, the first board stays.
            TestLevelService.Board ??= _board;
            TestLevelService.DispatchTestLevel(_colorCount, boosterSelection: false);
        }

        /// <summary>A square for each cell. What is no cell stays empty; a board that can't be played says why.</summary>
        private Sprite? Draw(string board)
        {
            try
            {
                var layout = BoardDocument.Read(File.ReadAllText(board), Path.GetFileName(board), _configuration);
                LevelLayoutPlacing.Normalize(layout);
                _colorCount = layout.AvailableColors.Count;
                var colors = layout.AvailableColors.ConvertAll(color => _configuration.ColorConfiguration.GetPixelColorDefinition(color).ReferenceColor);
                var cells = BoardElement.AllOf(layout).FindAll(element => !element.IsQueueItem && element is { Color: not null, Data.Position: not null });
                var (width, height) = (cells.Max(cell => cell.Data.Position!.X) + 1, cells.Max(cell => cell.Data.Position!.Y) + 1);
                var texture = new Texture(width * CellPixels, height * CellPixels, board);
                foreach (var cell in cells)
                {
                    var (place, color) = (cell.Data.Position!, colors[cell.Color!.Value]);
                    byte[] pixel = [(byte)(color.R * 255), (byte)(color.G * 255), (byte)(color.B * 255), 255];
                    var block = Enumerable.Repeat(pixel, CellPixels * CellPixels).SelectMany(bytes => bytes).ToArray();
                    texture.Write(place.X * CellPixels, (height - 1 - place.Y) * CellPixels, CellPixels, CellPixels, block);
                }

                return new(texture);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                _name.Text = e.Message;
                return null;
            }
        }
    }
}
