namespace Oravine.Game.Events.Expedition.Gestures;

// Distances are asked for in display units and laid down in inches, so that a gesture is the same on every screen.

public interface IDragSettings
{
    float MinDragDistancePixels { get; }

    /// <summary>In seconds.</summary>
    float MinDragTime { get; }
}

public interface IPinchSettings
{
    float MinPinchValuePixels { get; }

    /// <summary>In seconds.</summary>
    float MinPinchTime { get; }

    /// <summary>How far the fingers part for one step of the mouse wheel.</summary>
    float PixelsDeltaPerWheelScroll { get; }
}

public interface ITapSettings
{
    /// <summary>In seconds.</summary>
    float MaxTapTime { get; }

    /// <summary>How far the finger may slip.</summary>
    float MaxTapOffset { get; }
}

public sealed record DragSettings(float MinDragDistanceInches = 0.1f, float MinDragTime = 0.05f) : IDragSettings
{
    public float MinDragDistancePixels => MinDragDistanceInches * Display.UnitsPerInch;
}

public sealed record PinchSettings(float MinPinchInches = 0.1f, float MinPinchTime = 0, float InchesDeltaPerWheelScroll = 0.7f) : IPinchSettings
{
    public float MinPinchValuePixels => MinPinchInches * Display.UnitsPerInch;

    public float PixelsDeltaPerWheelScroll => InchesDeltaPerWheelScroll * Display.UnitsPerInch;
}

public sealed record TapSettings(float MaxTapTime = 0.05f, float MaxTapOffsetInches = 0.05f) : ITapSettings
{
    public float MaxTapOffset => MaxTapOffsetInches * Display.UnitsPerInch;
}
