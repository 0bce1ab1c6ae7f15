namespace Oravine.Engine.Motion;

/// <summary>Where particles come from and in which direction they leave.</summary>
public abstract record EmitterShape
{
    public static readonly EmitterShape Point = new SphereShape(0f);

    internal abstract (Vector3 Position, Vector3 Direction) Pick(Random random);

    private protected static Vector3 PickDirection(Random random)
    {
        var z = random.NextSingle() * 2f - 1f;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var radius = MathF.Sqrt(1f - z * z);
        return new(cos * radius, sin * radius, z);
    }
}

/// <summary>From anywhere in a ball, outwards.</summary>
public sealed record SphereShape(float Radius) : EmitterShape
{
    internal override (Vector3, Vector3) Pick(Random random)
    {
        var direction = PickDirection(random);
        return (direction * (Radius * MathF.Cbrt(random.NextSingle())), direction);
    }
}

/// <summary>From a flat ring or disc that faces the player, outwards; the arc is counted from the right, in degrees.</summary>
public sealed record CircleShape(float Radius, float InnerRadius = 0f, float Arc = 360f, float FirstAngle = 0f) : EmitterShape
{
    internal override (Vector3, Vector3) Pick(Random random)
    {
        var (sin, cos) = MathF.SinCos((FirstAngle + random.NextSingle() * Arc) * MathF.PI / 180f);
        var direction = new Vector3(cos, sin, 0f);
        return (direction * (InnerRadius + (Radius - InnerRadius) * MathF.Sqrt(random.NextSingle())), direction);
    }
}

/// <summary>From anywhere in a box, all in one direction.</summary>
public sealed record BoxShape(Vector3 Size, Vector3 Direction) : EmitterShape
{
    internal override (Vector3, Vector3) Pick(Random random) =>
        (new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * Size, Direction);
}

/// <summary>From a small round opening upwards, spread by an angle in degrees to each side.</summary>
public sealed record ConeShape(float Angle, float Radius = 0f) : EmitterShape
{
    internal override (Vector3, Vector3) Pick(Random random)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        var part = MathF.Sqrt(random.NextSingle());
        var (spread, up) = MathF.SinCos(Angle * part * MathF.PI / 180f);
        return (new Vector3(cos, 0f, sin) * (Radius * part), new(cos * spread, up, sin * spread));
    }
}
