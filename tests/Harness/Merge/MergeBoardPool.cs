/*
 * Lends out the views of one board by id and takes them back for use again. Get prefers a resting
 * view and creates one only when none is left; Release moves it to the switched-off Store and onto
 * the stack of its id. Each lent view is entered in _inUse together with that id, so Release needs
 * only the view itself.
 */
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.Merge.View.Looks;

namespace Oravine.Harness.Merge;

/// <summary>The views of one board. It knows which of them are in use, so that a test can ask.</summary>
public sealed class MergeBoardPool(MergeBoardDocument document) : IPool
{
    private readonly Dictionary<string, Stack<Component>> _resting = [];
    private readonly Dictionary<Component, string> _inUse = [];
    /// <summary>
    /// Art keys of the items that have an enabled resource capability. Create passes this on to the
    /// look, as it knows a view only by its key.
    /// </summary>
    private readonly HashSet<string> _paying =
        [.. document.Items.Where(item => item.ResourceCapability is { Enabled: true }).Select(item => item.AssetCapability?.AssetKey ?? "")];

    /// <summary>Where views rest, switched off.</summary>
    public Slot Store { get; } = new("Store") { Active = false };

    /// <summary>The views that somebody has taken and not given back.</summary>
    public IReadOnlyCollection<Component> InUse => _inUse.Keys;

    public T? Get<T>(string id) where T : class
    {
        var view = _resting.GetValueOrDefault(id)?.TryPop(out var rested) == true ? rested : Create(id);
        if (view is not T wanted)
            return null;
        view.Owner.Active = true;
        _inUse.Add(view, id);
        return wanted;
    }

    public void Release<T>(T instance) where T : class
    {
        // Anything that is not on loan from this pool ends here too, before any state has changed.
        if (instance is not Component view || !_inUse.Remove(view, out var id))
            throw new InvalidOperationException($"{instance} was given back twice");
        view.Owner.SetParent(Store, keepWorld: false);
        if (!_resting.TryGetValue(id, out var resting))
            _resting[id] = resting = [];
        resting.Push(view);
    }

    private Component Create(string id)
    {
        // The two named ids are fixed; any other id is taken as the art key of an item.
        Component view = id switch
        {
            "board" => MergeBoardLook.Create(document.Board.Count, document.Board[0].Count),
            "producer_aToB" => MergeItemLook.CreateFlight(),
            _ => MergeItemLook.Create(id, _paying.Contains(id)),
        };
        // Done once, at creation, as a rested view has been through it already. Without a root
        // container it is left out.
        if (view is MergeGameItemView)
            Container.Root?.InjectTree(view.Owner);
        return view;
    }
}
