using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Play.SceneHelpers.Particles;

/// <summary>Particles out of a pool, which find their own way back into it.</summary>
public class ParticleSystemController(ParticleSystem particleSystem) : Component
{
    private const float ReturnSeconds = 1;

    private PoolController? _poolController;
    private Tween? _returnToPoolTween;

    public virtual void Initialize(PoolController pool)
    {
        Owner.Scale = Vector3.One;
        _returnToPoolTween?.Kill();
        _poolController = pool;
    }

    public virtual void PlayAnimation(Vector3 targetPosition)
    {
        _returnToPoolTween?.Kill();
        Owner.WorldPosition = targetPosition;
        particleSystem.Play();
    }

    public virtual void ReturnToPool()
    {
        particleSystem.Stop(clear: true);
        Tweens.Kill(Owner);
        Owner.Scale = Vector3.Zero;
        _returnToPoolTween = Tween.Call(ReturnSeconds, () => _poolController?.DestroyObject(Owner)).Unscaled().Of(this);
    }
}

/// <summary>Such particles that fly to a place on a curved way.</summary>
public class MovingParticleSystemController(ParticleSystem particleSystem) : ParticleSystemController(particleSystem)
{
    private Tween? _moveTween;

    public Ease Easing { get; init; } = Ease.InOutSine;

    public float MoveDuration { get; init; } = 1;

    /// <summary>How far the way bends to the right.</summary>
    public float CurveXPosition { get; init; } = 2;

    public virtual void MoveToTargetPosition(Vector3 spawnPosition, Vector3 targetPosition, Action? callback)
    {
        var middle = (spawnPosition + targetPosition) / 2;
        _moveTween?.Kill();
        PlayAnimation(spawnPosition);
        _moveTween = Owner.MoveAlong([spawnPosition, new(middle.X + CurveXPosition, middle.Y, 0), targetPosition], MoveDuration).Ease(Easing).OnComplete(() =>
        {
            callback?.Invoke();
            ReturnToPool();
        });
    }
}
