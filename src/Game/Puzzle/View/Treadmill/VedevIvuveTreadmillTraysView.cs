using Oravine.Game.Puzzle.Model.Treadmill;
using Oravine.Game.Puzzle.View.Queue;

namespace Oravine.Game.Puzzle.View.Treadmill;

/// <summary>
/// The boards on which shooters ride. Free ones lie in a row; one flies below each shooter that goes out and comes
/// back to the end of the row when the shooter has left the treadmill.
/// </summary>
public sealed class VedevIvuveTreadmillTraysView : Component
{
    private const float RowSeconds = 0.3f;

    // A board comes back from beyond the end of the row.
    private const int ReturnPlace = 7;

    private const float TraySpacing = 0.65f;
    private const float CounterWidth = 1.35f;
    private const float RackDepth = 0.78f;

    private static readonly Color Trough = Palette.Deep;

    // Narrower than below a shooter, so that the row looks like skateboards and not like zeros.
    private static readonly Vector3 StoredScale = new(0.36f, 0.5f, 0.5f);

    private readonly List<SceneObject> _availableTrays = [];
    private readonly Dictionary<int, SceneObject> _assignedTrays = [];
    private LevelContext? _level;
    private SceneObject? _rack;
    private int _places;

    /// <summary>Where the number of free boards is written, seen from the first board: at the closed end of the row.</summary>
    public static Vector3 CounterPlace => new(-(TraySpacing + CounterWidth) / 2 + 0.08f, 0.2f, 0);

    /// <summary>From the first free board to the open end of the rack.</summary>
    public float RowLength => TraySpacing * (_places - 0.5f);

    public void Initialize(LevelContext level)
    {
        _level = level;
        _places = level.State.MaxTreadmillMachines;
        BuildRack();
        for (var i = 0; i < _places; i++)
            AddTray();
    }

    /// <summary>Sends the first free board to the place where its shooter will land, to lie there as the treadmill has it.</summary>
    public void TakeFirstTray(int machineId, Vector3 target, CurvePose pose)
    {
        if (_availableTrays.Count == 0)
            return;
        var tray = _availableTrays[0];
        _availableTrays.RemoveAt(0);
        _assignedTrays[machineId] = tray;
        Tweens.Kill(tray);
        var flight = _level!.Timing.TrayAssignment;
        var from = tray.WorldRotation;
        _level.Animations.PlayScheduled(tray.FlyTo(target + pose.TrayPositionOffset, flight));
        _level.Animations.PlayScheduled(tray.ScaleTo(pose.TrayLocalScale, flight.Duration).Ease(_level.Timing.TrayAssignmentScaleCurve));
        _level.Animations.PlayScheduled(Tween.To(0f, 1f, flight.Duration, part => tray.WorldRotation = Quaternion.Slerp(from, pose.TrayRotation, part))
            .Ease(_level.Timing.TrayAssignmentRotationCurve).Of(tray));
        CloseRow();
    }

    /// <summary>Puts a board below a shooter that is out already.</summary>
    public void GiveTray(int machineId, VedevIvuveMachineView machine)
    {
        // The last one leaves no gap in the row.
        if (_availableTrays.Count == 0)
            return;
        _assignedTrays[machineId] = _availableTrays[^1];
        _availableTrays.RemoveAt(_availableTrays.Count - 1);
        AttachTray(machineId, machine);
    }

    public void AttachTray(int machineId, VedevIvuveMachineView machine)
    {
        if (!_assignedTrays.TryGetValue(machineId, out var tray))
            return;
        Tweens.Kill(tray);
        machine.AttachTray(tray);
    }

    public void ReturnTray(int machineId)
    {
        if (!_assignedTrays.Remove(machineId, out var tray))
            return;
        Tweens.Kill(tray);
        tray.SetParent(Owner, keepWorld: false);
        Place(tray, ReturnPlace);
        _availableTrays.Add(tray);
        CloseRow();
    }

    /// <summary>Puts all boards back at once.</summary>
    public void ResetAllToHolder()
    {
        _availableTrays.AddRange(_assignedTrays.Values);
        _assignedTrays.Clear();
        for (var i = 0; i < _availableTrays.Count; i++)
        {
            Tweens.Kill(_availableTrays[i]);
            _availableTrays[i].SetParent(Owner, keepWorld: false);
            Place(_availableTrays[i], i);
        }
    }

    public void Cleanup()
    {
        foreach (var tray in _availableTrays.Concat(_assignedTrays.Values))
        {
            Tweens.Kill(tray);
            _level!.Pool.GiveBack(tray);
        }

        _availableTrays.Clear();
        _assignedTrays.Clear();
        _rack?.Destroy();
        _level = null;
    }

    /// <summary>The trough in which free boards lie, on a tongue of the belt; empty places show that shooters are out.</summary>
    private void BuildRack()
    {
        var length = TraySpacing * _places + CounterWidth;
        _rack = new("Rack")
        {
            Position = new((length - TraySpacing) / 2 - CounterWidth + 0.06f, 0, 0),
            Content = [TreadmillBelt.Tongue(new(length + 0.3f, RackDepth + 0.3f)), new SceneObject("Trough")
            {
                new MeshRenderer(Meshes.Plate(new(length, 0.01f, RackDepth), RackDepth / 2, 0), new Material("Trough", _level!.Theme?.SkateboardHolder ?? Trough, Shading.Flat)),
            }],
        };
        Owner.Add(_rack);
    }

    private void AddTray()
    {
        if (_level!.Pool.Take("Skateboard") is not { } tray)
            return;
        tray.SetParent(Owner, keepWorld: false);
        _availableTrays.Add(tray);
        Place(tray, _availableTrays.Count - 1);
    }

    private static void Place(SceneObject tray, int index) =>
        (tray.Position, tray.Rotation, tray.Scale) = (PlaceOf(index), Quaternion.Identity, StoredScale);

    private static Vector3 PlaceOf(int index) => new(TraySpacing * index, 0, 0);

    private void CloseRow()
    {
        for (var i = 0; i < _availableTrays.Count; i++)
        {
            Tweens.Kill(_availableTrays[i]);
            _availableTrays[i].MoveTo(PlaceOf(i), RowSeconds).Ease(Ease.OutQuad);
        }
    }
}
