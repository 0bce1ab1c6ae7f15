namespace Oravine.Game.Interface.Widgets;

/// <summary>Lets the sprite or picture on its object shine; moving the lights moves the highlight.</summary>
public sealed class SpriteSpecularHelper : Component
{
    /// <summary>From 0.01 for a small bright spot to 1 for a soft sheen.</summary>
    public float Shininess { get; set => Change(ref field, value); } = 0.15f;

    public Vector3 LightUp { get; set => Change(ref field, value); } = Vector3.UnitY;

    public Vector3 LightRight { get; set => Change(ref field, value); } = Vector3.UnitX;

    protected override void OnEnable() => Apply(new(LightUp, LightRight, Shininess));

    protected override void OnDisable() => Apply(null);

    private void Change<T>(ref T place, T value)
    {
        place = value;
        if (IsLive)
            OnEnable();
    }

    private void Apply(Gloss? gloss)
    {
        if (Get<SpriteRenderer>() is { } renderer)
            renderer.Gloss = gloss;
        else if (Get<Picture>() is { } picture)
            picture.Gloss = gloss;
    }
}
