namespace Oravine.Game.Events.Expedition.LiveOp;

/// <param name="MaxTapTime">In seconds.</param>
/// <param name="MaxTapOffsetInches">How far the finger may slip.</param>
public sealed record TapSettings(float MaxTapTime = 0.05f, float MaxTapOffsetInches = 0.05f);

/// <param name="MinDragTime">In seconds.</param>
public sealed record DragSettings(float MinDragDistanceInches = 0.1f, float MinDragTime = 0.05f);

/// <param name="MinPinchTime">In seconds.</param>
/// <param name="DistancePerWheelStepInches">The mouse wheel pinches too.</param>
public sealed record PinchSettings(float MinPinchValueInches = 0.1f, float MinPinchTime = 0, float DistancePerWheelStepInches = 0.7f);

public interface ITapAction : IInputAction;

public interface IDragAction : IInputAction
{
    event Action? Ended;
}

public interface IPinchAction : IInputAction
{
    event Action? Ended;
}

/// <summary>Makes the gestures of a run.</summary>
public interface IGestureFactory
{
    ITapAction CreateTap(TapSettings settings);

    IDragAction CreateDrag(DragSettings settings);

    IPinchAction CreatePinch(PinchSettings settings);
}

/// <summary>Lets the gestures look at the input once a frame, while it is on.</summary>
public interface IUpdateTicker
{
    bool Enabled { get; set; }
}

/// <summary>Says whether more than one finger counts; the newest word holds.</summary>
public interface IMultiTouchService
{
    void SetForcedMultiTouchState(string key, bool isMultiTouchEnabled);

    void ResetForcedMultiTouchState(string key);
}
