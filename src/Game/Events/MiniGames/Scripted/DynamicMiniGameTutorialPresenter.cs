/*
 * Shows one tutorial canvas over a game's views and gives the caller a session that takes it down.
 * Show starts the session, which binds the targets to their ids and puts the canvas under the UI
 * container, and then sets the text. The session ends when the caller disposes it or when the
 * canvas finishes, and both ways run the same cleanup.
 */
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Hands;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Events.MiniGames.Scripted;

/// <inheritdoc cref="IDynamicMiniGameTutorialPresenter"/>
public sealed class DynamicMiniGameTutorialPresenter(TutorialInjector injector, Container container) : IDynamicMiniGameTutorialPresenter
{
    public IDisposable Show(SceneObject? prefab, DynamicMiniGameTutorialTarget[]? targets, string? textBinding, string? textKey, string? text, Action? finished)
    {
        var session = new Session(injector, container, finished);
        try
        {
            session.Start(prefab, targets);
            // With empty text the binding is not looked up at all, so a wrong binding name shows
            // up only when there is text to set.
            if (!string.IsNullOrEmpty(text))
                SetText(FindText(session.Root!, textBinding), textKey, text);
            return session;
        }
        catch
        {
            // Start or the text lookup may fail halfway, with ids bound or the canvas already
            // shown. Dispose undoes whatever was reached.
            session.Dispose();
            throw;
        }
    }

    private static Label? FindText(SceneObject root, string? binding)
    {
        // A missing default label gives null, and the text is then quietly left out. A binding
        // that was named but not found throws instead.
        if (string.IsNullOrEmpty(binding))
            return root.GetAllBelow<Label>(inactive: true).FirstOrDefault(label => label.Name == TutorialBubble.TextName);
        var bound = root.Get<DynamicMiniGameBehaviour>()?.Bindings.Find(known => known.Name == binding)?.Target;
        return (bound is Component component ? component.Owner : bound) as Label
            ?? throw new ArgumentException("Tutorial text binding must reference a text component.");
    }

    private static void SetText(Label? label, string? key, string text)
    {
        if (label is LocalizedText localized)
            localized.SetLocalization(key ?? "", text);
        else
            label?.Text = text;
    }

    private sealed class Session(TutorialInjector injector, Container container, Action? finished) : IDynamicMiniGameTutorialSession, IDisposable
    {
        private readonly List<(string Id, TutorialObject Target)> _targets = [];
        private LobbyTutorialCanvas? _canvas;

        public SceneObject? Root => _canvas?.Owner;

        public void Start(SceneObject? prefab, DynamicMiniGameTutorialTarget[]? targets)
        {
            var canvas = prefab?.Get<LobbyTutorialCanvas>() ?? throw new ArgumentException("Tutorial prefab requires LobbyTutorialCanvas.");
            if (targets is null or [])
                throw new ArgumentException("Tutorial needs targets.");
            var root = UIContainer.Instance ?? throw new InvalidOperationException("Tutorial UI container is unavailable.");
            // Targets are bound before _canvas is set, so a bad target releases the ids bound so
            // far and leaves the prefab alone. From the next step on, a failure destroys the
            // canvas too.
            foreach (var target in targets)
                Bind(target);
            _canvas = canvas;
            container.InjectTree(prefab);
            root.Owner.Add(prefab);
            // Subscribed before showing, so a canvas that finishes during that call is still
            // noticed.
            canvas.OnTutorialFinishedEvent += OnFinished;
            canvas.ShowTutorialCanvas();
        }

        public void Dispose()
        {
            (var canvas, _canvas) = (_canvas, null);
            if (canvas != null)
            {
                // Unsubscribed first, so taking the canvas down cannot call finished. The field is
                // already cleared, which makes a repeated Dispose harmless.
                canvas.OnTutorialFinishedEvent -= OnFinished;
                canvas.RevertHighlights();
                canvas.HideTutorialCanvas();
                canvas.Owner.Destroy();
            }

            _targets.ForEach(bound => injector.UnbindTemporary(bound.Id, bound.Target));
            _targets.Clear();
        }

        private void Bind(DynamicMiniGameTutorialTarget target)
        {
            if (target.Target is not Element { IsDestroyed: false } element || string.IsNullOrWhiteSpace(target.Id))
                throw new ArgumentException("Tutorial needs a RectTransform target and nonempty target ID.");
            var marked = element.Get<TutorialObject>() ?? throw new ArgumentException("Tutorial target requires an authored TutorialObject component.");
            if (!injector.TryBindTemporary(target.Id, marked))
                throw new InvalidOperationException($"Tutorial target ID is already in use: {target.Id}");
            // Recorded only after the binding succeeded, so Dispose does not release an id that
            // someone else holds.
            _targets.Add((target.Id, marked));
        }

        private void OnFinished()
        {
            // The cleanup comes first, so the callback finds the ids free and may show the next
            // tutorial with them.
            Dispose();
            finished?.Invoke();
        }
    }
}

[RootInstaller]
public sealed class DynamicMiniGameTutorialInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<DynamicMiniGameTutorialPresenter>().AsInterfaces();
}
