/*
 * Shows a bomb on a plate that spans its group's cells. Initialize places and sizes both and lets
 * the bomb swell and shrink without end. PlayDestroyAnimation stops that, blows the bomb up in a
 * burst of fire and gives the view back to the pool of the level in which it went off. _level also
 * tells whether the view is in use: it is null while pooled.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Board;

/// <summary>The bomb that a booster lays on the board: a plate over the cells that it will clear, and the bomb on it.</summary>
public sealed class VedevIvuvePreBoosterBombView : Component, IGridGroupView, ICleanable
{
    private const float PlateHeight = 0.08f;
    private const float CornerPadding = 0.14f;

    // A plate of this width carries a bomb of one unit; a larger bomb than the greatest would hide the board.
    private const float DefaultPlatformWidth = 1.25f;
    private const float MaxBombSize = 2.2f;

    private static readonly Material Marking = new("Bomb plate", Palette.Red.WithAlpha(0.6f)) { IsTransparent = true };

    private readonly MeshRenderer _platform = new() { Material = Marking };
    private readonly MeshRenderer _corners = new() { Material = ToyMaterials.Paper };
    private readonly SceneObject _plate;
    private readonly SceneObject _bombHolder = new("Bomb") { BoardToys.Bomb.Show() };
    private readonly ParticleSystem _fire = new()
    {
        PlaysOnEnable = false, Maximum = 90, Shape = new ConeShape(80, 0.3f), Life = (0.3f, 0.7f), StartSpeed = (4f, 13f), StartSize = (0.25f, 0.7f),
        StartTurn = (0, 360), TurnSpeed = (-300, 300), Drag = 3, Gravity = new(0, -8, 0), StartColor = Palette.Orange,
        ColorOverLife = new((0, Palette.Cream), (0.5f, Color.White), (1, Palette.Red)), SizeOverLife = Curve.Through((0, 1), (0.4f, 0.9f), (1, 0)),
    };

    private LevelContext? _level;
    private float _bombSize;

    private VedevIvuvePreBoosterBombView() => _plate = new("Plate") { new SceneObject("Platform") { _platform }, new SceneObject("Corners") { _corners } };

    public bool IsReturnedToPool => _level == null;

    [Template("Puzzle/PreBoosterBombView")]
    public static SceneObject Build()
    {
        var view = new VedevIvuvePreBoosterBombView();
        return new("Bomb view")
        {
            view._plate,
            view._bombHolder,
            new SceneObject("Fire") { view._fire, new ParticleRenderer { Sprite = Pictures.Get("toys/crumb", 32), Order = 2 } },
            view,
        };
    }

    public void Initialize(int groupId, IReadOnlyList<GridPoint> cells, VedevIvuveGridView grid, LevelContext level)
    {
        _level = level;
        var (left, right) = (cells.Min(cell => cell.X), cells.Max(cell => cell.X));
        var (near, far) = (cells.Min(cell => cell.Y), cells.Max(cell => cell.Y));
        // The mean of two opposite corner cells is the middle of the area, also for even sizes.
        // The added height sets the plate on top of the blocks.
        Owner.Position = (grid.GetCellPosition(left, near) + grid.GetCellPosition(right, far)) / 2
            + new Vector3(0, VedevIvuveCellView.HeightOf(grid.CalculatedCellSize), 0);
        // Comes before the tween, which starts from the scale and uses the _bombSize set here.
        // Columns 2 to 4 give a width of 4 - 2 + 1 = 3 cells.
        SetBombSize(new Vector2(right - left + 1, far - near + 1) * grid.CalculatedCellSize);
        _bombHolder.ScaleTo(_bombSize * 1.1f, 0.45f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo);
    }

    public async Task PlayDestroyAnimation()
    {
        // Remembered because the view may be cleaned up, or used for another level, during the
        // waits below.
        var exploded = _level;
        // The endless swelling would otherwise work against the next tween on the same scale.
        Tweens.Kill(_bombHolder);
        await _bombHolder.ScaleTo(_bombSize * 1.5f, 0.16f).Ease(Ease.InQuad).Finished(DestroyToken);
        SoundManager.Instance?.PlaySoundFx(AudioClip.Get("fireworkExplosion"), volume: 1, isLooping: false);
        _bombHolder.Active = _plate.Active = false;
        _fire.Emit(90);
        // As long as the longest life of a crumb, so the fire has burnt out before the view is
        // pooled.
        await Wait.Seconds(0.7, DestroyToken);
        // By now it may lie on the next board.
        if (exploded == null || _level != exploded)
            return;
        // Sets _level to null, so the pool has to be reached through the remembered level.
        Cleanup();
        exploded.Pool.GiveBack(Owner);
    }

    public void Cleanup()
    {
        Tweens.Kill(_bombHolder);
        // The explosion hides both, and the next use of the view needs them visible.
        _bombHolder.Active = _plate.Active = true;
        _level = null;
    }

    private void SetBombSize(Vector2 size)
    {
        // The lower plate is 0.14 wider and half as high, so it shows as a border: 3.14 around a
        // plate of 3.
        _corners.Mesh = Plate(size + new Vector2(CornerPadding), PlateHeight / 2);
        _platform.Mesh = Plate(size, PlateHeight);
        // A width of 2 gives 2 / 1.25 = 1.6; a width of 3 would give 2.4 and is held at 2.2. The
        // depth of the area plays no part.
        _bombSize = MathF.Min(size.X / DefaultPlatformWidth, MaxBombSize);
        _bombHolder.Scale = new(_bombSize);
    }

    private static Mesh Plate(Vector2 size, float height) => Meshes.Plate(new(size.X, height, size.Y), MathF.Min(size.X, size.Y) * 0.2f, height / 3);
}
