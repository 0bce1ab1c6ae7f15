/*
 * Runs script operations that have to wait, and answers through a callback with JSON text and an
 * error. StartOperation launches RunOperation, which finds the view named in the arguments, lets
 * Run pick the operation and turns exceptions into error texts. Loading, showing and buying can
 * outlast the view, so the code either waits with the view's lifetime token or checks the view
 * again afterwards. A bridge that is disposed or has failed gets no callback.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MiniGames.Scripted.Runtime;
using Oravine.Game.Events.MiniGames.Scripted.Views;

namespace Oravine.Game.Events.MiniGames.Scripted.Host;

// The operations that take their time. Each belongs to a view, and is cancelled with it.
public sealed partial class DynamicMiniGameHostBridge
{
    /// <summary>
    /// The caller gets no task to wait on. An operation that fails before its first real wait, such
    /// as an unknown name, calls complete before this returns.
    /// </summary>
    public void StartOperation(string? operation, string? payload, Action<string?, string?> complete) => RunOperation(operation, payload, complete).Forget();

    private async Task RunOperation(string? operation, string? payload, Action<string?, string?> complete)
    {
        // The result stays the text null when something throws, so complete then receives that
        // together with the error.
        var (result, error) = ("null", (string?)null);
        try
        {
            EnsureAlive();
            var arguments = ParseArguments(payload);
            // The view is looked up before the operation starts, and a failure there is reported
            // to the script like any other.
            result = JsonConvert.SerializeObject(await Run(operation, GetView((string?)arguments["view"]), arguments));
        }
        catch (OperationCanceledException)
        {
            // A fixed word, so a script can tell a view that has gone from a real failure.
            error = "cancelled";
        }
        catch (Exception e)
        {
            error = ScriptRuntime.Describe(e);
        }

        // The script that has asked is gone with the bridge.
        if (IsDisposed || HasFailed)
            return;
        // A callback that throws is reported to the bridge and is not called a second time.
        try
        {
            complete(result, error);
        }
        catch (Exception e)
        {
            ReportError(ScriptRuntime.Describe(e));
        }
    }

    private async Task<object?> Run(string? operation, DynamicMiniGameBehaviour view, JObject arguments)
    {
        var (lifetime, key) = (view.LifetimeToken, (string?)arguments["key"]);
        switch (operation)
        {
            case "tutorial.show":
                await ShowTutorial(view, key, arguments);
                return null;
            case "iapOffers.purchase":
                // The lifetime ends the waiting, not the purchase: if the view goes, the script
                // hears of a cancellation while the store carries on.
                return await PurchaseIapOffer((string?)arguments["sku"], arguments["rewards"], view.Controller, arguments["analytics"] as JObject).WaitAsync(lifetime);
            case "store.outOfCoins":
                EnsurePlaying();
                await (CoinStore ?? throw new InvalidOperationException("The out-of-coins store is unavailable.")).OpenOutOfCoins().WaitAsync(lifetime);
                return null;
            case "scenario.play":
                await view.PlayScenario(key);
                return null;
            case "rewards.presentClaim":
                await RequireServices().PresentClaim((string?)arguments["instance"]).WaitAsync(lifetime);
                return null;
            case "rewards.animate":
                var (collectables, anchor) = (view.GetBinding<CollectablesView>(key), view.GetBinding<Element>((string?)arguments["anchor"]));
                // An unknown reward key gives an empty set, so the animation is still played and
                // awaited.
                var rewards = RequireServices().RewardData((string?)arguments["rewardKey"]) ?? new([]);
                await collectables.PlayCollectAnimation(anchor.WorldPosition, rewards).WaitAsync(lifetime);
                return null;
            case "csharp.instantiate":
                // No lifetime token is passed here or to Spawn; both check the owner themselves
                // after loading.
                return await Prefabs.InstantiateCSharp(view, key);
            case "view.spawn":
                return await Prefabs.Spawn(view, key, (string?)arguments["parent"]);
            case "popup.open":
                return await OpenPopup(view, key);
            default:
                throw new ArgumentException($"Unknown DynamicMiniGame operation: {operation}");
        }
    }

    private async Task ShowTutorial(DynamicMiniGameBehaviour view, string? key, JObject arguments)
    {
        // Taken before the waits and handed to ShowTutorial after them, so it stands for this
        // request and not for one begun meanwhile.
        var generation = view.BeginTutorial();
        if (arguments["targets"] is not JArray entries)
            throw new ArgumentException("Tutorial targets are required.");
        if (entries.Count is < 1 or > 8)
            throw new ArgumentException("Tutorial needs one to eight targets.");
        // Targets may lie in different views, so each entry names its own. ToArray resolves them
        // now, so a wrong name fails before anything is loaded.
        var targets = entries.Select(entry =>
        {
            var owner = GetView((string?)entry["view"]);
            return new DynamicMiniGameTutorialTarget(owner.GetBinding<SceneObject>((string?)entry["binding"]), (string?)entry["id"], owner);
        }).ToArray();
        // The IDs a, b, a leave two distinct ones out of three targets and are refused. Case
        // counts, so a and A may stand together.
        if (targets.Any(target => string.IsNullOrWhiteSpace(target.Id)) || targets.DistinctBy(target => target.Id).Count() != targets.Length)
            throw new ArgumentException("Tutorial target IDs must be nonempty and unique.");
        if (key == null || !_assets.TryGetAsset(key, out _))
            throw new ArgumentException("Shared tutorial asset must be declared in the event theme.");

        var prefab = await Prefabs.LoadPrefab(key);
        await Wait.NextFrame();
        // Loading and the extra frame leave time for changes, so all is checked again: the id must
        // still lead to this view, and no target may be destroyed or its view detached.
        if (IsDisposed || GetView(view.ViewId) != view || targets.Any(target => !target.Target.Exists() || target.View!.IsDetached))
            throw new OperationCanceledException();
        // The first target is passed on its own as well as in the full list, so the order of the
        // script's entries matters.
        view.ShowTutorial(
            prefab, targets[0].View!, targets[0].Target!, targets[0].Id!, generation, (string?)arguments["textKey"], (string?)arguments["text"], targets,
            (string?)arguments["textBinding"]);
    }

    private async Task<string> OpenPopup(DynamicMiniGameBehaviour opener, string? key)
    {
        // The opener's lifetime token goes with the request, so that showing can be cancelled when
        // the opener goes.
        var shown = await _assets.ShowPopup(key ?? "", new DynamicMiniGamePopupData(this), opener.LifetimeToken);
        if (shown is not Component component)
            throw new InvalidOperationException("Popup could not be opened.");
        var view = component.Get<DynamicMiniGameBehaviour>() ?? throw new InvalidOperationException("Popup requires DynamicMiniGameBehaviour.");
        // If the opener went while the pop-up was being shown, nobody would own it, so it is asked
        // to close and the script is told of a cancellation.
        if (opener.IsDetached || IsDisposed)
        {
            view.RequestClose();
            throw new OperationCanceledException();
        }

        // Owned after the check above, so a detached opener does not take on a new view.
        opener.Own(view);
        return view.ViewId;
    }

    private async Task<object> PurchaseIapOffer(string? sku, JToken? rewards, string impressionSource, JObject? analyticsOptions)
    {
        EnsureAlive();
        EnsurePlaying();
        if (StorePurchases == null)
            throw new InvalidOperationException("Store purchases are unavailable.");
        // Without rewards in the arguments this is null and is passed to the store as such.
        var offered = rewards?.ToObject<GenericRewardsData>();
        // Captured before the store is asked, so the data describes the moment of the request and
        // not that of the answer. Without analytics it is empty.
        var analytics = Services?.Analytics?.Capture("in_app_purchase_client", analyticsOptions, includeNative: true) ?? [];
        // An impression source in the captured data wins if it is a string; otherwise the view's
        // Controller, passed in by Run, is used.
        var status = await StorePurchases.Purchase(new()
        {
            Sku = sku ?? "", Rewards = offered, EventId = EventId, EventEnd = _event.EndDate,
            GameType = Definition?.Type ?? MiniGameConst.DynamicMiniGameSubtype,
            ImpressionSource = analytics.GetValueOrDefault("impression_source") as string ?? impressionSource, CurrencyName = _currency.DynamicCurrencyName,
            Analytics = analytics,
        });
        // Wrapped in an object, so the script reads the outcome from its status field.
        return new { status };
    }
}

/// <summary>What a pop-up that a script opens is given.</summary>
public sealed record DynamicMiniGamePopupData(DynamicMiniGameHostBridge Host);
