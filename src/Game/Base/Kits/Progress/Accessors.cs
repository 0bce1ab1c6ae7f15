namespace Oravine.Game.Base.Kits.Progress;

/// <summary>Turns one number into something to see.</summary>
public abstract class GenericAccessor : Component
{
    public abstract float Value { get; set; }
}

/// <summary>Any float property, such as the fill of a picture.</summary>
public sealed class GenericFloatAccessor(Func<float> get, Action<float> set) : GenericAccessor
{
    public override float Value { get => get(); set => set(value); }
}

/// <summary>Lets 0 to 1 be a narrower range of another accessor.</summary>
public sealed class AccessorRangAdapter : GenericAccessor
{
    public required GenericAccessor Accessor { get; init; }

    public float Min { get; set; }

    public float Max { get; set; } = 1f;

    public override float Value
    {
        get => Accessor.Value;
        set => Accessor.Value = Min + Math.Clamp(value, 0f, 1f) * (Max - Min);
    }
}

/// <summary>A parameter of an animator, which gets it again whenever it is switched on.</summary>
public sealed class AnimatorAccessor : GenericAccessor
{
    private float _value;

    public Animator? Animator { get; init; }

    public string ParameterName { get; init; } = "";

    public override float Value
    {
        get => Animator?.GetFloat(ParameterName) ?? 0f;
        set
        {
            _value = value;
            Animator?.SetFloat(ParameterName, value);
        }
    }

    protected override void OnEnable() => Value = _value;
}

/// <summary>The opacity of an element with all that it holds.</summary>
public sealed class CanvasGroupAccessor : GenericAccessor
{
    public required Element CanvasGroup { get; init; }

    public override float Value { get => CanvasGroup.Alpha; set => CanvasGroup.Alpha = value; }
}

/// <summary>The colour of a picture, from off (0) to on (1).</summary>
public sealed class ImageColorAccessor : GenericAccessor
{
    public required Picture Image { get; init; }

    public Color OnColor { get; init; } = Color.White;

    public Color OffColor { get; init; } = Color.White;

    public override float Value
    {
        get;
        set
        {
            field = value;
            Image.Color = Color.Lerp(OffColor, OnColor, Math.Clamp(value, 0f, 1f));
        }
    }
}

/// <summary>The place of an element between two offsets.</summary>
public sealed class TransformPositionAccessor : GenericAccessor
{
    public Element? TransformPosition { get; init; }

    public Vector2 StartPosition { get; set; }

    public Vector2 EndPosition { get; set; }

    public override float Value
    {
        get;
        set
        {
            field = value;
            if (TransformPosition.Exists())
                TransformPosition.Offset = Vector2.Lerp(StartPosition, EndPosition, Math.Clamp(value, 0f, 1f));
        }
    }
}

/// <summary>The rotation of an element between two sets of angles, without taking the short way round.</summary>
public sealed class TransformRotationAccessor : GenericAccessor
{
    public Element? TransformPosition { get; init; }

    public Vector3 StartRotation { get; init; }

    public Vector3 EndRotation { get; init; }

    public override float Value
    {
        get;
        set
        {
            field = value;
            if (TransformPosition.Exists())
                TransformPosition.EulerAngles = Vector3.Lerp(StartRotation, EndRotation, Math.Clamp(value, 0f, 1f));
        }
    }
}
