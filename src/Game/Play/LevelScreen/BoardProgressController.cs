/*
 * Draws a centred row of dots, one per board, and fills them as the player moves on.
 * CreateBoardProgressItems rebuilds the row for a level, and MoveToBoard then works on the fills
 * kept in _fills, in board order.
 */
namespace Oravine.Game.Play.LevelScreen;

/// <summary>A dot for each board of a level that has several. Those that were played and the present one are filled.</summary>
public sealed class BoardProgressController : Element
{
    private const float Step = 76;
    private const float FillSeconds = 1;

    private static readonly Mould Empty = new(Palette.Plum) { LipColor = Palette.Deep, Radius = 22, Lip = 6 };

    private readonly List<Picture> _fills = [];

    public BoardProgressController() : base("Boards") => Size = new(400, 44);

    public void CreateBoardProgressItems(int boardIndex, int boardCount)
    {
        Clear();
        // A level with one board shows no row, and the old one is already gone by now.
        if (boardCount < 2)
            return;
        for (var i = 0; i < boardCount; i++)
        {
            var fill = new Picture("icons/dot") { Size = new(30), Offset = new(0, 3), FillAmount = 0, Mode = PictureMode.Filled, FillMethod = FillMethod.Horizontal };
            _fills.Add(fill);
            // Centres the row on 0: three boards stand at -76, 0 and 76.
            Add(new Plate(Empty, "Board") { Size = new(44), Offset = new((i - (boardCount - 1) / 2f) * Step, 0), Content = [fill] });
        }

        MoveToBoard(boardIndex);
    }

    /// <param name="boardNumber">Counted from 0.</param>
    public void MoveToBoard(int boardNumber)
    {
        for (var i = 0; i < _fills.Count && i <= boardNumber; i++)
        {
            // A fill still running from an earlier move would go on changing the amount set below.
            Tweens.Kill(_fills[i]);
            // Boards already passed are filled at once; only the present one is animated. Later
            // dots are left as they are, so moving back empties none.
            if (i < boardNumber)
                _fills[i].FillAmount = 1;
            else
                _fills[i].FillTo(1, FillSeconds);
        }
    }

    public void Clear()
    {
        // Loops over a copy, so that destroying a dot can't disturb the list being walked.
        foreach (var dot in Children.ToList())
            dot.Destroy();
        // Without this, MoveToBoard would go on filling destroyed dots.
        _fills.Clear();
    }
}
