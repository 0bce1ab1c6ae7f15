using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Events.MiniGames.Scripted.Host;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

// What a script does with its views.
public sealed partial class DynamicMiniGameBehaviour
{
    /// <summary>Carries out an operation of the script.</summary>
    /// <returns>What becomes its answer as JSON.</returns>
    public object? Call(string? operation, JObject args)
    {
        if (IsDetached)
            throw new OperationCanceledException();
        operation ??= "";
        if (TryCallCSharp(operation, args, out var result) || TryCallComponent(operation, args, out result) || TryCallAnimation(operation, args, out result) ||
            TryCallPresentation(operation, args, out result))
            return result;

        var key = (string?)args["key"];
        switch (operation)
        {
            case "object.active":
                GetBinding<SceneObject>(key).Active = Flag(args, "value");
                return null;
            case "object.highlight":
                SetHighlighted(GetBinding<SceneObject>(key), Flag(args, "value"), (int?)args["order"] ?? 1);
                return null;
            case "transform.position":
                GetBinding<SceneObject>(key).Position = ScriptValues.Place(args);
                return null;
            case "transform.rotation":
                GetBinding<SceneObject>(key).EulerAngles = ScriptValues.Place(args);
                return null;
            case "transform.scale":
                GetBinding<SceneObject>(key).Scale = ScriptValues.Place(args);
                return null;
            case "layout.position":
                GetBinding<Element>(key).Offset = Flat(args);
                return null;
            case "layout.size":
                GetBinding<Element>(key).Size = Flat(args);
                return null;
            case "layout.getSize":
                return ScriptValues.Write(GetBinding<Element>(key).Rect.Size);
            case "layout.screenToLocal":
                return ScriptValues.Write(ToLocal(GetBinding<Element>(key), Flat(args)));
            case "canvas.alpha":
                GetBinding<Element>(key).Alpha = Number(args, "value");
                return null;
            case "canvas.interaction":
                var group = GetBinding<Element>(key);
                group.Interactable = group.CatchesTaps = Flag(args, "value");
                return null;
            case "button.enabled":
                GetBinding<Button>(key).Interactable = Flag(args, "value");
                return null;
            case "image.fill":
                GetBinding<Picture>(key).FillAmount = Number(args, "value");
                return null;
            case "image.sprite":
                SetSprite(key, GetBinding<Picture>(key), GetBinding<Sprite>((string?)args["sprite"]));
                return null;
            case "text.set":
                GetBinding<Label>(key).Text = (string?)args["value"] ?? "";
                return null;
            case "text.localize":
                GetBinding<LocalizedText>(key).SetLocalization(
                    (string?)args["localizationKey"] ?? "", (string?)args["fallback"], [.. (args["formatArgs"] as JArray)?.Select(value => (value as JValue)?.Value) ?? []]);
                return null;
            case "animator.trigger":
                GetBinding<Animator>(key).SetTrigger((string?)args["parameter"] ?? "");
                return null;
            case "animator.bool":
                GetBinding<Animator>(key).SetInt((string?)args["parameter"] ?? "", Flag(args, "value") ? 1 : 0);
                return null;
            case "animator.float":
                GetBinding<Animator>(key).SetFloat((string?)args["parameter"] ?? "", Number(args, "value"));
                return null;
            case "animator.int":
                GetBinding<Animator>(key).SetInt((string?)args["parameter"] ?? "", (int)Required(args, "value"));
                return null;
            case "audio.play":
                ScriptSounds.Play(GetBinding<AudioSource>(key));
                return null;
            case "audio.stop":
                GetBinding<AudioSource>(key).Stop();
                return null;
            case "particles.play":
                GetBinding<ParticleSystem>(key).Play();
                return null;
            case "particles.stop":
                GetBinding<ParticleSystem>(key).Stop();
                return null;
            case "scenario.running":
                return Scenario(key).IsInExecution;
            case "scenario.cancel":
                CancelScenario(key);
                return null;
            case "scenario.parameter":
                SetScenarioParameter(key, args);
                return null;
            case "input.restrict":
                _allowedInputs = (args["keys"] as JArray)?.Select(allowed => (string?)allowed ?? "").ToHashSet();
                return null;
            case "view.emit":
                Send("event", new { name = (string?)args["name"], data = args["value"] });
                return null;
            case "view.close":
                RequestClose();
                return null;
            case "view.destroy":
                if (!IsSpawned)
                    throw new InvalidOperationException("Use close for popup and icon roots.");
                Host.Prefabs.Release(this);
                return null;
            default:
                throw new ArgumentException($"Unknown DynamicMiniGame view operation: {operation}");
        }
    }

    private bool TryCallComponent(string operation, JObject args, out object? result)
    {
        var (key, type) = ((string?)args["key"], (string?)args["type"]);
        result = null;
        switch (operation)
        {
            case "component.get":
                result = PropertyOf($"{type}.{(string?)args["property"]}").Read(this, key);
                return true;
            case "component.set":
                PropertyOf($"{type}.{(string?)args["property"]}").Write(this, key, args["value"]);
                return true;
            case "component.subscribe":
                result = SubscribeComponent(key, type ?? "", (string?)args["event"]);
                return true;
            case "component.unsubscribe":
                Unsubscribe((int)Required(args, "subscription"));
                return true;
            case "material.set":
                SetComponentMaterial(key, (string?)args["property"], (string?)args["kind"], args["value"]);
                return true;
            case "screen.info":
                // In the units in which the pointer's places come.
                var screen = Display.Size;
                result = new { width = (int)screen.X, height = (int)screen.Y, safeArea = new { x = 0f, y = 0f, width = screen.X, height = screen.Y } };
                return true;
            default:
                return false;
        }
    }

    private bool TryCallPresentation(string operation, JObject args, out object? result)
    {
        var key = (string?)args["key"];
        result = null;
        switch (operation)
        {
            case "scroll.position":
                var area = GetBinding<ScrollArea>(key);
                area.StopMovement();
                var at = area.NormalizedPosition;
                area.NormalizedPosition = new(Part((float?)args["x"] ?? at.X), Part((float?)args["y"] ?? at.Y));
                return true;
            case "scroll.read":
                result = ReadScroll(GetBinding<ScrollArea>(key));
                return true;
            case "scroll.refresh":
                Layout.Rebuild(GetBinding<ScrollArea>(key));
                return true;
            case "timer.set":
                GetBinding<TimerView>(key).UpdateTimerText(Math.Max(0, Number(args, "seconds")));
                return true;
            case "layout.read":
                result = ReadLayout(GetBinding<Element>(key));
                return true;
            case "layout.boundsIn":
                result = ReadBounds(GetBinding<Element>(key), Host.GetView((string?)args["relativeView"]).GetBinding<SceneObject>((string?)args["relativeKey"]));
                return true;
            case "layout.height":
                var resized = GetBinding<Element>(key);
                resized.Size = resized.Size with { Y = resized.Size.Y + Number(args, "height") - resized.Rect.Height };
                return true;
            case "transform.lastSibling":
                GetBinding<SceneObject>(key).SiblingIndex = int.MaxValue;
                return true;
            case "transform.parent":
                GetBinding<SceneObject>(key).SetParent(
                    Host.GetView((string?)args["parentView"]).GetBinding<SceneObject>((string?)args["parentKey"]), (bool?)args["worldPositionStays"] ?? false);
                return true;
            case "view.bindings":
                var prefix = (string?)args["prefix"] ?? "";
                result = Bindings.Select(binding => binding.Name).Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).ToList();
                return true;
            case "view.child":
                result = AdoptChild(GetBinding<DynamicMiniGameBehaviour>(key));
                return true;
            case "progress.configure":
                ConfigureProgress(key, args);
                return true;
            case "progress.set":
                SetProgress(GetBinding<MilestoneBarView>(key), args);
                return true;
            case "tooltip.show":
                ShowRewardTooltip(key, (string?)args["rewardKey"], (string?)args["asset"], (string?)args["bundleAsset"], (int?)args["index"] ?? 0);
                return true;
            case "tooltip.hide":
                HideRewardTooltip();
                return true;
            default:
                return false;
        }
    }

    private static ComponentProperty PropertyOf(string member) =>
        ComponentProperties.All.GetValueOrDefault(member) ?? throw new ArgumentException($"Unsupported component property: {member}");

    private static object ReadScroll(ScrollArea area)
    {
        var (at, view, content) = (area.NormalizedPosition, area.Rect, area.Scrolled?.Rect ?? default);
        var pivot = area.Scrolled?.Pivot ?? default;
        return new
        {
            x = at.X, y = at.Y, contentWidth = content.Width, contentHeight = content.Height, viewportWidth = view.Width, viewportHeight = view.Height,
            pivotX = pivot.X, pivotY = pivot.Y,
        };
    }

    private static object ReadLayout(Element element)
    {
        var (rect, offset, pivot) = (element.Rect, element.Offset, element.Pivot);
        return new
        {
            x = offset.X, y = offset.Y, width = rect.Width, height = rect.Height, pivotX = pivot.X, pivotY = pivot.Y,
            minX = rect.Left, maxX = rect.Right, minY = rect.Bottom, maxY = rect.Top,
        };
    }

    private static object ReadBounds(Element element, SceneObject relative)
    {
        var (a, b, c, d) = element.WorldCorners;
        Vector3[] corners = [relative.ToLocal(a), relative.ToLocal(b), relative.ToLocal(c), relative.ToLocal(d)];
        var (low, high) = (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
        var place = relative.ToLocal(element.WorldPosition);
        return new { x = place.X, y = place.Y, minX = low.X, maxX = high.X, minY = low.Y, maxY = high.Y, width = high.X - low.X, height = high.Y - low.Y };
    }

    /// <summary>A point of the display, counted from its lower left corner, in the element's own space.</summary>
    private static Vector2 ToLocal(Element element, Vector2 screen)
    {
        var local = element.ToLocal(new(screen - Display.Size / 2, element.WorldPosition.Z));
        return new(local.X, local.Y);
    }

    private string AdoptChild(DynamicMiniGameBehaviour child)
    {
        if (child == this || !child.Owner.IsBelow(Owner))
            throw new ArgumentException("Child view must belong to this view's hierarchy.");
        child.BindTree(Host);
        Own(child);
        return child.ViewId;
    }

    private void ConfigureProgress(string? key, JObject args)
    {
        var targets = (args["targets"] as JArray)?.Select(target => target.Type == JTokenType.Integer ? (long)target : 0).ToList();
        if (targets is not { Count: >= 1 and <= 100 } || targets.Prepend(0).Zip(targets).Any(pair => pair.Second <= pair.First) || targets[^1] > int.MaxValue)
            throw new ArgumentException("Progress targets must be positive and increasing.");
        var bar = GetBinding<MilestoneBarView>(key);
        if (bar.Milestones.Count > 0 && bar.Milestones.Count != targets.Count)
            throw new ArgumentException("Progress targets must match the authored endpoints.");
        var last = (int)targets[^1];
        bar.Initialize(
            new(new(Host.EventId, null, null), 0, last, last, AutoClaim: false), [.. targets.Select((target, index) => new MilestoneData(index, (int)target, null))],
            (bool?)args["evenSpacing"] ?? false);
    }

    private void SetProgress(MilestoneBarView bar, JObject args)
    {
        var (value, index) = ((int)Required(args, "value"), (int?)args["milestoneIndex"] ?? 0);
        if ((bool?)args["animate"] != true || !IsLive)
        {
            bar.UpdateProgress(value);
            return;
        }

        if (index < 0 || index >= bar.Milestones.Count)
            throw new ArgumentOutOfRangeException("milestoneIndex");
        bar.UpdateProgressAsync(value, index).Forget();
    }

    private void SetSprite(string? key, Picture image, Sprite sprite)
    {
        image.Show(sprite);
        if (image.Material?.Properties.Value("_SpriteUVRect") == null)
            return;

        // Outer uv from the lower left corner, widened by the empty edges that were cut away.
        var (uv, pad, size) = (sprite.Outer, sprite.Padding, sprite.Area.Size + new Vector2(sprite.Padding.X + sprite.Padding.Z, sprite.Padding.Y + sprite.Padding.W));
        var (low, high) = (new Vector2(uv.X, uv.W), new Vector2(uv.Z, uv.Y));
        var scale = (high - low) / (size - new Vector2(pad.X + pad.Z, pad.Y + pad.W));
        SetComponentMaterial(key, "_SpriteUVRect", "vector", new JObject
        {
            ["x"] = low.X - pad.X * scale.X, ["y"] = low.Y - pad.Y * scale.Y, ["z"] = high.X + pad.Z * scale.X, ["w"] = high.Y + pad.W * scale.Y,
        });
    }

    private static JToken Required(JObject args, string name) => DynamicMiniGameHostBridge.Required(args, name);

    private static bool Flag(JObject args, string name) => (bool)Required(args, name);

    private static float Number(JObject args, string name) => (float)Required(args, name);

    private static float Part(float value) => Math.Clamp(value, 0, 1);

    private static Vector2 Flat(JObject args) => new(Number(args, "x"), Number(args, "y"));
}
