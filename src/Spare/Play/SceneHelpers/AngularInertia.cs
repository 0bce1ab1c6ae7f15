namespace Oravine.Game.Play.SceneHelpers;

/// <summary>Keeps its object turning about the z axis, faster or slower with each torque.</summary>
public sealed class AngularInertia : Component, IFixedUpdate
{
    public float Inertia { get; set; } = 1;

    /// <summary>Degrees a second.</summary>
    public float AngularSpeed { get; set; } = 1;

    public bool IsTurning { get; set; } = true;

    /// <summary>In the world, from 0 to 360.</summary>
    public float CurrentRotationAngle
    {
        get
        {
            var right = Vector3.Transform(Vector3.UnitX, Owner.WorldRotation);
            return (float.RadiansToDegrees(MathF.Atan2(right.Y, right.X)) + 360) % 360;
        }
    }

    public void AddTorque(float torque) => AngularSpeed += Stage.Clock.FixedDelta * torque / Inertia;

    public void FixedUpdate()
    {
        if (IsTurning)
            Owner.EulerAngles = new(0, 0, Owner.EulerAngles.Z + Stage.Clock.FixedDelta * AngularSpeed);
    }
}

/// <summary>Gives a torque that grows with the distance from an angle.</summary>
public sealed class AngularOscilator(AngularInertia inertia) : Component, ILateUpdate
{
    public float OscillatingAngle { get; set; }

    public float ForceCoefficient { get; set; } = 2;

    public void LateUpdate()
    {
        if (inertia.IsTurning)
            inertia.AddTorque((inertia.CurrentRotationAngle - OscillatingAngle) * ForceCoefficient);
    }
}

/// <summary>Gives the same torque whenever it is asked.</summary>
public sealed class AngularTorqueGenerator(AngularInertia inertia) : Component
{
    public float TorqueToAdd { get; set; } = 5;

    public void AddTorque() => inertia.AddTorque(TorqueToAdd);
}
