/*
 * Shows a tutorial over one or more views and takes it down again. A caller gets a number from
 * BeginTutorial and hands it to ShowTutorial, which refuses it once HideTutorial has run in
 * between. Showing opens a session, links this view with its targets, and binds the overlay if its
 * root has a behaviour. HideTutorial undoes all of this.
 */
namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// A canvas over the screen that points at parts of one view or of several.
public sealed partial class DynamicMiniGameBehaviour
{
    private readonly HashSet<DynamicMiniGameBehaviour> _tutorialTargets = [];
    /// <summary>
    /// The reverse of _tutorialTargets: the views whose tutorial points at this one. Detach hides
    /// their tutorials, so both sets must change together.
    /// </summary>
    private readonly HashSet<DynamicMiniGameBehaviour> _tutorialDependents = [];
    private IDisposable? _tutorialSession;
    private DynamicMiniGameBehaviour? _tutorialView;
    /// <summary>
    /// If BeginTutorial returns 5, the next HideTutorial makes it 6, and ShowTutorial with 5 throws
    /// OperationCanceledException.
    /// </summary>
    private int _tutorialGeneration;

    /// <summary>Hides what is shown. A later request, or a hiding, makes the number that this returns worthless.</summary>
    public int BeginTutorial()
    {
        HideTutorial();
        return _tutorialGeneration;
    }

    public void ShowTutorial(
        Func<SceneObject> prefab, DynamicMiniGameBehaviour targetView, SceneObject target, string targetId, int generation, string? textKey, string? text,
        DynamicMiniGameTutorialTarget[]? targets, string? textBinding)
    {
        if (generation != _tutorialGeneration || IsDetached)
            throw new OperationCanceledException();
        var presenter = Host.TutorialPresenter ?? throw new InvalidOperationException("Shared tutorial system is unavailable.");
        targets ??= [new(target, targetId, targetView)];
        var session = presenter.Show(prefab(), targets, textBinding, textKey, text, OnTutorialFinished) ??
                      throw new InvalidOperationException("Shared tutorial could not be opened.");
        // Checked again because opening the session runs other code, which may hide the tutorial
        // or detach a view. The session is not stored yet, so HideTutorial could not dispose it.
        if (generation != _tutorialGeneration || IsDetached || targets.Any(aimed => aimed.View is not { IsDetached: false } view || !view.Exists()))
        {
            session.Dispose();
            throw new OperationCanceledException();
        }

        _tutorialSession = session;
        foreach (var view in targets.Select(aimed => aimed.View!))
        {
            _tutorialTargets.Add(view);
            view._tutorialDependents.Add(this);
        }

        if ((session as IDynamicMiniGameTutorialSession)?.Root?.Get<DynamicMiniGameBehaviour>() is not { } overlay)
            return;
        _tutorialView = overlay;
        // Names must be added before BindTree, as AddRuntimeBinding throws on a bound view.
        overlay.AddRuntimeBinding("tutorial.target", target);
        foreach (var aimed in targets)
            overlay.AddRuntimeBinding($"tutorial.target.{aimed.Id}", aimed.Target!);
        overlay.BindTree(Host);
        Own(overlay);
    }

    public void HideTutorial()
    {
        _tutorialGeneration++;
        // Both fields are emptied before anything is released, so a nested call finds nothing to
        // release twice.
        var (session, overlay) = (_tutorialSession, _tutorialView);
        (_tutorialSession, _tutorialView) = (null, null);
        if (overlay.Exists())
            overlay.DetachTree();
        foreach (var view in _tutorialTargets)
            view._tutorialDependents.Remove(this);
        _tutorialTargets.Clear();
        session?.Dispose();
    }

    private void OnTutorialFinished()
    {
        HideTutorial();
        Emit("tutorialClosed", "null");
    }
}
