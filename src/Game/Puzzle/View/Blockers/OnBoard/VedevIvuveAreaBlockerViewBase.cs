using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Board;

namespace Oravine.Game.Puzzle.View.Blockers.OnBoard;

/// <summary>
/// Something that lies over a rectangle of cells until its group goes. Its parts stand around the middle of the area,
/// one cell being one unit.
/// </summary>
public abstract class VedevIvuveAreaBlockerViewBase : Component, IGridGroupView, ICleanable
{
    private const int MostPieces = 24;

    private CancellationTokenSource _cleanup = new();
    private bool _hasLevel;

    public bool IsReturnedToPool { get; private set; } = true;

    /// <summary>Cancelled when the view lets go of its level.</summary>
    protected CancellationToken CleanupToken => _cleanup.Token;

    protected int GroupId { get; private set; }

    protected CellArea Area { get; private set; }

    /// <summary>The group as it stood when the level began; some of it may be gone already.</summary>
    protected GroupAtStart AtStart => Level.State.GroupsAtStart[GroupId];

    /// <summary>The part of the group's first health that is left.</summary>
    protected float HealthPart => VedevIvuveWorldUtilities.GetGroupHealth(Level.World, GroupId) / (float)Math.Max(1, AtStart.Health);

    protected VedevIvuveGridView Grid { get; private set; } = null!;

    protected LevelContext Level { get; private set; } = null!;

    /// <summary>What is seen; made anew for every area.</summary>
    protected SceneObject Body { get; private set; } = null!;

    /// <summary>How high the blocks below end.</summary>
    protected const float BlockHeight = 0.7f;

    public void Initialize(int groupId, IReadOnlyList<GridPoint> cells, VedevIvuveGridView grid, LevelContext level)
    {
        (GroupId, Area, Grid, Level, IsReturnedToPool) = (groupId, CellArea.Around(cells), grid, level, false);
        (_cleanup, _hasLevel) = (new(), true);
        Owner.Position = Area.CenterOn(grid);
        Owner.Scale = VedevIvuveCellView.ScaleOf(grid.CalculatedCellSize);
        Body = new("Body");
        Build();
        if (IsOutlined)
            Body.Add(AreaOutline.Build(Area, grid.CalculatedCellSize, BlockHeight));
        Owner.Add(Body);
    }

    public async Task PlayDestroyAnimation()
    {
        if (IsReturnedToPool)
            return;
        IsReturnedToPool = true;
        var level = Level;
        await PlayUnlockAnimation().Finished();
        await level.Animations.WaitWhileBoardPaused(DestroyToken);
        if (!this.Exists())
            return;
        LetGo();
        level.Pool.GiveBack(Owner);
    }

    public void Cleanup()
    {
        if (IsReturnedToPool)
            return;
        IsReturnedToPool = true;
        LetGo();
    }

    /// <summary>Off for what moves, or doesn't fill its rectangle.</summary>
    protected virtual bool IsOutlined => true;

    /// <summary>Fills the body for the area.</summary>
    protected abstract void Build();

    /// <summary>The group opens: what is seen of it breaks.</summary>
    protected virtual Tween PlayUnlockAnimation() => Break();

    /// <summary>The parts of the body fly apart. The outline is gone at once: as large as the area, it would fly off as a frame of wire.</summary>
    protected Tween Break(float seconds = 0.5f, float width = 1.6f)
    {
        Breaking.Sound("boxRemoval");
        Body.Find("Outline")?.Destroy();
        return Body.BreakApart(seconds, width);
    }

    /// <summary>For a body whose parts are as large as the area: pieces of these surfaces fly in their place.</summary>
    protected Tween BreakInto(params IReadOnlyList<Material> surfaces)
    {
        foreach (var part in Body.Children.ToArray())
            part.Destroy();

        var distance = MathF.Max(1, MathF.Sqrt(Area.Width * Area.Height / (float)MostPieces));
        var (columns, rows) = ((int)MathF.Ceiling(Area.Width / distance), (int)MathF.Ceiling(Area.Height / distance));
        for (var i = 0; i < columns * rows; i++)
        {
            var (x, z) = ((i % columns + 0.5f) / columns - 0.5f, (i / columns + 0.5f) / rows - 0.5f);
            Body.Add(Breaking.PieceOf(surfaces[i % surfaces.Count], new(x * Area.Width, BlockHeight, z * Area.Height), distance * (0.4f + i % 3 * 0.1f)));
        }

        return Break();
    }

    protected virtual void OnCleanup() { }

    protected string GroupColorId => Level.ColorIdOf(
        Level.World.GetEntitiesInGroup(GroupId)![0].TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0);

    /// <summary>The surface of the group's own colour.</summary>
    protected Material GroupMaterial => Level.Configuration.ColorConfiguration.GetPixelColorDefinition(GroupColorId).Material;

    // The level may end while the view still breaks.
    protected override void OnDestroy()
    {
        IsReturnedToPool = true;
        LetGo();
    }

    private void LetGo()
    {
        if (!_hasLevel)
            return;
        _hasLevel = false;
        OnCleanup();
        _cleanup.Cancel();
        Body.Destroy();
    }
}
