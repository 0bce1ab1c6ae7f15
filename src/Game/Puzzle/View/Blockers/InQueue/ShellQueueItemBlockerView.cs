/*
 * Locks a shooter under a shell until the unlock scenario runs. The constructor packs sounds and
 * movements into Scenarios, BuildOn assembles an inactive object around them, and Init activates
 * it and hides the shooter's other parts. OnBecameHead keeps the callback that wakes the shooter
 * and reports it as queued; Open bursts the shell, resets the view and then calls that callback.
 * Owner.Active is the state they share: it says whether the shell is shut.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>Shuts a shooter up until enough has happened elsewhere; the number on it tells how much is missing.</summary>
public abstract class ShellQueueItemBlockerView : QueueItemBlockerView
{
    private readonly SceneObject _number = ToyKit.Number("");
    private readonly string _viewTypeId;
    private Action? _wakeShooter;

    protected ShellQueueItemBlockerView(string viewTypeId, MeshRenderer shell, string hitSound, string tapSound, string endSound)
    {
        _viewTypeId = viewTypeId;
        Shell = shell;
        // The lambdas read Pieces when a scenario plays, so the constructor does not call into a
        // subclass that is still being built.
        Scenarios = new()
        {
            ViewType = viewTypeId,
            DamageScenario = new Scenario { _ => Breaking.Sound(hitSound), body => body.Bump() },
            ContributorDamageScenario = new Scenario { body => body.Parent!.Parent!.Burst(Pieces, new(0, 1, 0), 0.15f, count: 6) },
            ClickScenario = new Scenario { _ => Breaking.Sound(tapSound), body => body.Rattle() },
            UnlockScenario = new Scenario { _ => Breaking.Sound(endSound), _ => Open() },
        };
    }

    public override string ViewTypeId => _viewTypeId;

    public override BlockerViewScenarios Scenarios { get; }

    public override bool IsBlockerActive => Owner.Active;

    /// <summary>How much is missing.</summary>
    public TextRenderer Number => _number.Get<TextRenderer>()!;

    protected MeshRenderer Shell { get; }

    /// <summary>What the pieces are made of when it breaks.</summary>
    protected abstract Material Pieces { get; }

    /// <summary>The object to be put on a shooter's body.</summary>
    public SceneObject BuildOn(Vector3 numberPlace)
    {
        _number.Name = "Missing";
        _number.Position = numberPlace;
        // Multiplies the present scale, so BuildOn should run once per view.
        _number.Scale *= 1.25f;
        return new(_viewTypeId)
        {
            Active = false,
            Content = [Shell, _number, this, Scenarios.DamageScenario!, Scenarios.ContributorDamageScenario!, Scenarios.ClickScenario!, Scenarios.UnlockScenario!],
        };
    }

    public override void Init(Entity entity, LevelContext level)
    {
        Owner.Active = true;
        ShowShooter(false);
    }

    public override void Deinit() => ResetForPoolReuse();

    public override void ResetForPoolReuse()
    {
        _wakeShooter = null;
        // An inactive shell has nothing to give back, and a repeated reset must not touch the
        // shooter's parts again.
        if (!Owner.Active)
            return;
        Owner.Active = false;
        ShowShooter(true);
    }

    public override void OnBecameHead(Action onBecomeVisible, Action onBecomeQueued)
    {
        // An unused shell neither stores nor calls anything.
        if (!Owner.Active)
            return;
        _wakeShooter = onBecomeVisible;
        onBecomeQueued();
    }

    /// <summary>Hides the shooter's number or sign, which would be taken for the shell's, or shows it again.</summary>
    protected virtual void ShowShooter(bool isShown)
    {
        foreach (var part in Owner.Parent?.Children ?? [])
        {
            // Parts that carry a blocker view are passed over, this shell among them; otherwise
            // hiding the shooter would switch off the shell too.
            if (part.Get<QueueItemBlockerView>() == null)
                part.Active = isShown;
        }
    }

    private void Open()
    {
        if (!Owner.Active)
            return;
        Owner.Parent!.Parent!.Burst(Pieces, new(0, 0.5f, 0.1f));
        // Copied first because the reset empties the field; called last, so that the shooter wakes
        // with its parts shown again.
        var wakeShooter = _wakeShooter;
        ResetForPoolReuse();
        wakeShooter?.Invoke();
    }
}
