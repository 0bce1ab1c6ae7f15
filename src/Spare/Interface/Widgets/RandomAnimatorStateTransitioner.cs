namespace Oravine.Game.Interface.Widgets;

/// <summary>Draws by lot, each time the animator on its object enters a state, which way it goes on from there.</summary>
/// <param name="state">The state that is left by lot.</param>
/// <param name="animatorParameterName">The parameter on which the ways out depend; it becomes a number below <paramref name="maxTransitions"/>.</param>
public sealed class RandomAnimatorStateTransitioner(string state, string animatorParameterName, int maxTransitions) : Component
{
    private Animator? _animator;

    protected override void OnCreate()
    {
        _animator = Get<Animator>();
        if (_animator != null)
            _animator.StateEntered += OnStateEntered;
    }

    protected override void OnDestroy()
    {
        if (_animator != null)
            _animator.StateEntered -= OnStateEntered;
    }

    private void OnStateEntered(string entered)
    {
        if (entered == state)
            _animator!.SetInt(animatorParameterName, Dice.Int(0, maxTransitions));
    }
}
