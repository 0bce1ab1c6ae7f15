/*
 * Holds where an object stands relative to its parent and derives its place in the world from
 * that. Local setters store a value and call MarkMoved, which flags the object and those below it.
 * The matrix is rebuilt only when LocalToWorld is next read, and that read brings the parents up
 * to date first. World setters convert into the parent's space and go through the local ones, so
 * they mark the change too.
 */
using Oravine.Engine.Maths;

namespace Oravine.Engine.Scenes;

public partial class SceneObject
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _localToWorld = Matrix4x4.Identity;
    /// <summary>
    /// Starts true so that the first read builds the matrix; until that read, changes do not raise
    /// Moves.
    /// </summary>
    private bool _isMoved = true;

    /// <summary>The place relative to the parent.</summary>
    public virtual Vector3 Position
    {
        get => _position;
        set
        {
            _position = value;
            MarkMoved();
        }
    }

    public Quaternion Rotation
    {
        get => _rotation;
        set
        {
            _rotation = value;
            MarkMoved();
        }
    }

    public Vector3 Scale
    {
        get => _scale;
        set
        {
            _scale = value;
            MarkMoved();
        }
    }

    /// <summary>The rotation in degrees, each angle from 0 up to 360.</summary>
    public Vector3 EulerAngles
    {
        get => Rotations.ToEuler(_rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    /// <summary>Grows when the object or one above it moved since <see cref="LocalToWorld"/> was last read.</summary>
    public int Moves { get; private set; }

    public ref readonly Matrix4x4 LocalToWorld
    {
        get
        {
            if (_isMoved)
            {
                // Scale applies first, then rotation, translation and the parent's matrix.
                // Position is read through the property, so an override counts here.
                var local = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation) *
                            Matrix4x4.CreateTranslation(Position);
                _localToWorld = _parent == null ? local : local * _parent.LocalToWorld;
                _isMoved = false;
            }

            return ref _localToWorld;
        }
    }

    /// <summary>
    /// A matrix without an inverse, as with a scale of zero on one axis, gives the identity;
    /// ToLocal then returns the point unchanged.
    /// </summary>
    public Matrix4x4 WorldToLocal => Matrix4x4.Invert(LocalToWorld, out var inverse) ? inverse : Matrix4x4.Identity;

    public Vector3 WorldPosition
    {
        get => LocalToWorld.Translation;
        set => Position = _parent == null ? value : Vector3.Transform(value, _parent.WorldToLocal);
    }

    public Quaternion WorldRotation
    {
        get => _parent == null ? _rotation : _parent.WorldRotation * _rotation;
        // The parent's rotation is undone on the left because the getter multiplies it in on the
        // left.
        set => Rotation = _parent == null ? value : Quaternion.Inverse(_parent.WorldRotation) * value;
    }

    public Vector3 WorldScale
    {
        get => _parent == null ? _scale : _parent.WorldScale * _scale;
        set => Scale = _parent == null ? value : Divide(value, _parent.WorldScale);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, WorldRotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, WorldRotation);

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 ToLocal(Vector3 world) => Vector3.Transform(world, WorldToLocal);

    /// <summary>Call after anything that changes where the object stands.</summary>
    protected void MarkMoved()
    {
        // A clean child has clean parents, so below an object that is marked already all are marked.
        if (_isMoved)
            return;
        _isMoved = true;
        Moves++;
        foreach (var child in _children)
            child.MarkMoved();
    }

    /// <summary>
    /// An axis on which the parent's scale is 0 gets 0 instead of infinity or NaN; a world scale of
    /// 6 below a parent's 2 is stored as 3.
    /// </summary>
    private static Vector3 Divide(Vector3 value, Vector3 by) => new(
        by.X == 0f ? 0f : value.X / by.X,
        by.Y == 0f ? 0f : value.Y / by.Y,
        by.Z == 0f ? 0f : value.Z / by.Z);
}
