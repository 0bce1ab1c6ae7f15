/*
 * Turns the script's keys into typed objects, keeps a way back for properties before they are
 * changed, and passes widget events on to the script. A subscription takes its number first; its
 * handler carries that number, and the action that takes the handler off again is stored under it.
 * EmitComponentEvent sends only for a number that is stored. ReleaseComponents empties the
 * subscriptions before it runs the restores, so a value put back cannot reach the script as an
 * event.
 */
using Oravine.Game.Events.MiniGames.Scripted.Objects;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// How names find their objects, how changes are remembered, and how the widgets' events reach the script.
public sealed partial class DynamicMiniGameBehaviour
{
    private const int MaxSubscriptions = 256;

    /// <summary>
    /// The type is part of the key, because one binding can answer for its object and for several
    /// components on it. Only successful lookups are kept.
    /// </summary>
    private readonly Dictionary<(string Key, Type Type), object> _resolvedBindings = [];
    /// <summary>
    /// Filled by RememberProperty under a RestoreKey. The first entry for a key stays, so it leads
    /// back to the state before the script.
    /// </summary>
    private readonly Dictionary<string, Action> _componentRestores = [];
    private readonly Dictionary<int, Action> _componentSubscriptions = [];
    /// <summary>
    /// The last number given out, so the first subscription gets 1.
    /// </summary>
    private int _nextComponentSubscription;

    /// <summary>The bound object itself, or what it carries of that kind.</summary>
    public T GetBinding<T>(string? key) where T : class
    {
        key ??= "";
        // An object that was found before but is gone by now is looked up again instead of being
        // returned.
        if (_resolvedBindings.TryGetValue((key, typeof(T)), out var known) && IsThere(known))
            return (T)known;
        if (!_bindings.TryGetValue(key, out var target))
            throw new ArgumentException($"Missing DynamicMiniGame binding: {key}");
        var found = Resolve<T>(target);
        if (!IsThere(found))
            throw new ArgumentException($"DynamicMiniGame binding {key} is not {typeof(T).Name}.");
        _resolvedBindings[(key, typeof(T))] = found!;
        return found!;
    }

    /// <summary>
    /// The target itself comes first, then what its object carries. A bound Slider asked for a
    /// Picture gives the Picture on the same object; a component without an owner gives null.
    /// </summary>
    public static T? Resolve<T>(object? target) where T : class => target switch
    {
        T wanted => wanted,
        SceneObject sceneObject => sceneObject.Get<T>(),
        Component { HasOwner: true } component => component.Owner.Get<T>(),
        _ => null,
    };

    /// <summary>Remembers the value that the property has before its first change, and sets the new one.</summary>
    public void WriteRememberedProperty<T>(object owner, string member, T value, Func<T> read, Action<T> write, Action<T>? restore = null)
    {
        // The old value is read inside the capture, which runs before the write below and only if
        // nothing is remembered for this member yet.
        RememberProperty(owner, member, () =>
        {
            var before = read();
            return () =>
            {
                // The owner may have been destroyed between the change and the restore.
                if (IsThere(owner))
                    (restore ?? write)(before);
            };
        });
        write(value);
    }

    /// <param name="member">Beginning with "rect." or "transform." for the whole place of an object, which is remembered as one.</param>
    /// <param name="capture">Called at the first change alone; gives the way back.</param>
    public void RememberProperty(object owner, string member, Func<Action> capture)
    {
        // "rect.size" and "transform.position" on the same object both become "$transform", so
        // whichever is changed first saves the whole place.
        if (owner is SceneObject place && (member.StartsWith("rect.", StringComparison.Ordinal) || member.StartsWith("transform.", StringComparison.Ordinal)))
            (member, capture) = ("$transform", () => CapturePlace(place));
        // Only what follows the last dot counts: "image.color" and "color" share one entry.
        // Without a dot LastIndexOf gives -1, and the whole name is taken.
        var key = RestoreKey(owner, member[(member.LastIndexOf('.') + 1)..]);
        if (!_componentRestores.ContainsKey(key))
            _componentRestores[key] = capture();
    }

    /// <summary>
    /// The id must stay in front of the first colon: DestroyCSharpSceneObject cuts the key there to
    /// find the entries of destroyed objects.
    /// </summary>
    internal static string RestoreKey(object owner, string member) => $"{InstanceIds.Of(owner)}:{member}";

    /// <summary>Ends the subscriptions, then puts everything back, so that nothing of this reaches the script.</summary>
    private void ReleaseComponents(Steps steps)
    {
        // Runs over a copy, so an action that changes the dictionary does not break the loop.
        foreach (var unsubscribe in _componentSubscriptions.Values.ToList())
            steps.Run(unsubscribe);
        // Must come before the restores: from here on EmitComponentEvent finds no number and drops
        // whatever they set off.
        _componentSubscriptions.Clear();
        foreach (var restore in _componentRestores.Values.ToList())
            steps.Run(restore);
        _componentRestores.Clear();
        _componentMaterials.Clear();
    }

    private int SubscribeComponent(string? key, string type, string? member)
    {
        // The number is needed before the handler exists. The entry is stored only once
        // subscribing has succeeded, so a failure leaves none behind.
        var subscription = NextSubscription();
        _componentSubscriptions[subscription] = type == "spine"
            ? SubscribeSpine(key, member, subscription)
            : SubscribeComponent(key, $"{type}.{member}", subscription);
        return subscription;
    }

    // The number is used up even when the rest fails.
    private int NextSubscription()
    {
        // Counts the subscriptions that are open, not the numbers given out, so ending one makes
        // room for another.
        if (_componentSubscriptions.Count >= MaxSubscriptions)
            throw new InvalidOperationException("Too many component subscriptions.");
        // Past the largest int this throws instead of wrapping round to negative numbers.
        return _nextComponentSubscription = checked(_nextComponentSubscription + 1);
    }

    /// <summary>
    /// The entry goes before its action runs. A number that is unknown or already ended does
    /// nothing.
    /// </summary>
    private void Unsubscribe(int subscription)
    {
        if (_componentSubscriptions.Remove(subscription, out var unsubscribe))
            unsubscribe();
    }

    /// <summary>
    /// The slice cuts off the six characters of "input.", so "input.endEdit" reaches SubscribeInput
    /// as "endEdit".
    /// </summary>
    private Action SubscribeComponent(string? key, string member, int subscription) => member switch
    {
        "scroll.changed" => SubscribeScroll(GetBinding<ScrollArea>(key), subscription, key),
        "slider.changed" => SubscribeSlider(GetBinding<Slider>(key), subscription, key),
        "toggle.changed" => SubscribeToggle(GetBinding<Switch>(key), subscription, key),
        "input.changed" or "input.submitted" or "input.endEdit" => SubscribeInput(GetBinding<InputField>(key), member[6..], subscription, key),
        _ => throw new ArgumentException($"Unsupported component event: {member}"),
    };

    /// <summary>
    /// The returned action names the same local function that was added, which is what lets -= find
    /// it.
    /// </summary>
    private Action SubscribeScroll(ScrollArea area, int subscription, string? inputKey)
    {
        void OnMoved() => EmitComponentEvent(subscription, ScriptValues.Write(area.NormalizedPosition), inputKey);
        area.Moved += OnMoved;
        return () => area.Moved -= OnMoved;
    }

    private Action SubscribeSlider(Slider slider, int subscription, string? inputKey)
    {
        void OnChanged(float value) => EmitComponentEvent(subscription, value, inputKey);
        slider.Changed += OnChanged;
        return () => slider.Changed -= OnChanged;
    }

    private Action SubscribeToggle(Switch toggle, int subscription, string? inputKey)
    {
        void OnChanged(bool isOn) => EmitComponentEvent(subscription, isOn, inputKey);
        toggle.Changed += OnChanged;
        return () => toggle.Changed -= OnChanged;
    }

    /// <summary>
    /// The default case stands for "endEdit", as both callers let only the three names through.
    /// FocusLost brings no text, so OnEnd reads it from the field.
    /// </summary>
    private Action SubscribeInput(InputField field, string eventName, int subscription, string? inputKey)
    {
        void OnText(string text) => EmitComponentEvent(subscription, text, inputKey);
        void OnEnd() => OnText(field.Text);
        switch (eventName)
        {
            case "changed":
                field.Changed += OnText;
                return () => field.Changed -= OnText;
            case "submitted":
                field.Submitted += OnText;
                return () => field.Submitted -= OnText;
            default:
                field.FocusLost += OnEnd;
                return () => field.FocusLost -= OnEnd;
        }
    }

    /// <summary>Tells the script of something that it has subscribed to. While the view is switched off it hears nothing.</summary>
    private void EmitComponentEvent(int subscription, object? value, string? inputKey = null)
    {
        // A null inputKey skips the check of allowed inputs, and a null _allowedInputs allows
        // every key. An empty key is checked like any other.
        if (IsDetached || !IsLive || !_componentSubscriptions.ContainsKey(subscription) || inputKey != null && _allowedInputs?.Contains(inputKey) == false)
            return;
        Send("componentEvent", new { subscription, value });
    }

    /// <summary>
    /// Reads the values at once and returns the action that sets them, which does nothing if the
    /// object is gone.
    /// </summary>
    private static Action CapturePlace(SceneObject place)
    {
        var (position, rotation, scale) = (place.Position, place.Rotation, place.Scale);
        if (place is not Element element)
        {
            return () =>
            {
                if (place.Exists())
                    (place.Position, place.Rotation, place.Scale) = (position, rotation, scale);
            };
        }

        var (low, high, pivot, size, offset) = (element.AnchorMin, element.AnchorMax, element.Pivot, element.Size, element.Offset);
        return () =>
        {
            if (!element.Exists())
                return;
            (element.AnchorMin, element.AnchorMax, element.Pivot, element.Size) = (low, high, pivot, size);
            // Only the depth is taken from the saved position; X and Y are left to the anchors and
            // the saved Offset.
            element.Position = element.Position with { Z = position.Z };
            (element.Offset, element.Rotation, element.Scale) = (offset, rotation, scale);
        };
    }
}
