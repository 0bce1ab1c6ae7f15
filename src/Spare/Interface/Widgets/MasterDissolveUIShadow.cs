namespace Oravine.Game.Interface.Widgets;

/// <summary>Lays a shadow under the picture it is on. The picture's own transparency counts for the shadow too.</summary>
public sealed class MasterDissolveUIShadow : Component, IPictureModifier
{
    public Color ShadowColor { get; set => Change(ref field, value); } = new(0, 0, 0, 0.35f);

    /// <summary>To the right and upwards, in the picture's own units.</summary>
    public Vector2 ShadowOffset { get; set => Change(ref field, value); } = new(8, -8);

    public void Modify(PictureMesh mesh)
    {
        if (IsLive)
            mesh.AddShadow(ShadowOffset, ShadowColor);
    }

    protected override void OnEnable() => Rebuild();

    protected override void OnDisable() => Rebuild();

    private void Change<T>(ref T place, T value) where T : IEquatable<T>
    {
        if (place.Equals(value))
            return;
        place = value;
        Rebuild();
    }

    private void Rebuild()
    {
        if (HasOwner)
            Get<Picture>()?.Rebuild();
    }
}
