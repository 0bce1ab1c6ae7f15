using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.View.Board;

namespace Oravine.Game.Puzzle.View.Holder;

/// <summary>A collectable that takes along what sits on the holder slot that it frees.</summary>
public interface ICarriesHolderElement
{
    /// <summary>Comes before the collectable sets off: the element to fetch, if there is one, and what to call once it has been carried away.</summary>
    void PrepareCarry(VedevIvuveHolderElementView? element, Func<Task> releaseCarried);
}

/// <summary>Something that sits on a locked slot of the holder.</summary>
public abstract class VedevIvuveHolderElementView : Component, ICleanable
{
    private CancellationTokenSource _cleanup = new();
    private Vector3 _initialScale;
    private Quaternion _initialRotation;
    private bool _isInteractable = true;

    public bool IsReturnedToPool { get; private set; } = true;

    /// <summary>Cancelled when the element leaves its slot for good.</summary>
    public CancellationToken CleanupToken => _cleanup.Token;

    /// <summary>How high it sits above its slot.</summary>
    public float HolderYPosition { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? DestroyScenario { get; init; }

    public ScenarioBase? DefaultValuesScenario { get; init; }

    public ScenarioBase? WiggleScenario { get; init; }

    public void Activate()
    {
        (IsReturnedToPool, _isInteractable) = (false, true);
        _cleanup.Dispose();
        _cleanup = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
    }

    public Task PlayIdle() => Play(IdleScenario);

    public Task PlayRelease() => Play(DestroyScenario);

    /// <summary>The answer to a tap.</summary>
    public Task PlayWiggle() => IsReturnedToPool || !_isInteractable ? Task.CompletedTask : Play(WiggleScenario);

    public void SetInteractable(bool isInteractable) => _isInteractable = isInteractable;

    public void Cleanup()
    {
        if (IsReturnedToPool)
            return;
        (IsReturnedToPool, _isInteractable) = (true, true);
        _cleanup.Cancel();
        Owner.Active = false;
        Owner.SetParent(null);
        (Owner.Scale, Owner.Rotation) = (_initialScale, _initialRotation);
        DefaultValuesScenario.ExecuteCommandsSafe().Forget();
    }

    public void ResetAndReturnToPool(IObjectPool pool)
    {
        if (IsReturnedToPool)
            return;
        Cleanup();
        pool.GiveBack(Owner);
    }

    protected Task Play(ScenarioBase? scenario) => scenario.ExecuteScenarioWithToken(CleanupToken);

    protected override void OnCreate() => (_initialScale, _initialRotation) = (Owner.Scale, Owner.Rotation);
}
