/*
 * Counts idle time in Tick and, after HintSeconds, marks either a pair that can merge or a single
 * producer. While a hint stands, Tick only checks that it still holds. A pass or a pause goes
 * through Deactivate, which reports the marked entities, clears them and starts the count again.
 * The HintEnabled group is the only record of what is being shown.
 */
using Oravine.Game.Events.Merge.Model;
using static Oravine.Game.Events.Merge.Model.MergeGameMatcher;

namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Points an idle player at two items that merge, or at a producer. Whatever happens on the board takes the hint away.</summary>
public sealed class HintSystem(
    MergeGameContext context, IMergeGameEngineActions actions, IMergeController mergeController, IMergeGameQuery query, IMergeGameEngineConfig config,
    IMergeGameEngineCurrencyController currency, IMultiplierProvider multiplier) : MergeGameSystem
{
    private const float HintSeconds = 1.5f;

    private readonly MergeGameGroup _hinted = context.GetGroup(HintEnabled);
    private readonly MergeGameGroup _dragging = context.GetGroup(DragInProgress.NoneOf(Destroyed));
    private float _idleSeconds;

    /// <summary>
    /// Clears marks without raising HintDeactivated, unlike Deactivate.
    /// </summary>
    public override void Initialize()
    {
        _idleSeconds = 0;
        Unmark();
    }

    public override void Execute() => Deactivate();

    public override void Pause() => Deactivate();

    public override bool Tick()
    {
        if (_hinted.Count > 0)
        {
            if (config.IsHintEnabled && IsStillRight())
                return false;
            Deactivate();
            return true;
        }

        if (!config.IsHintEnabled)
            _idleSeconds = 0;
        // A drag halts the count without resetting it.
        if (!config.IsHintEnabled || _dragging.Count > 0)
            return false;

        _idleSeconds += Stage.Clock.Delta;
        if (_idleSeconds < HintSeconds)
            return false;
        // Reset even if nothing is found, so a fruitless search is repeated only after another
        // full wait.
        _idleSeconds = 0;
        return TryActivate();
    }

    /// <summary>
    /// One marked entity is a producer hint, and currency or free cells can change under it, so
    /// CanHint runs again. Two are a merge pair, for which only the filter is asked: a pass on the
    /// board ends the hint anyway.
    /// </summary>
    private bool IsStillRight() => _hinted.Count switch
    {
        1 => !_hinted[0].hasProduce || CanHint(_hinted[0]),
        2 => PassesFilter(_hinted[0]) && PassesFilter(_hinted[1]),
        _ => true,
    };

    private void Deactivate()
    {
        // Raised before Unmark, which empties the group the list is taken from. It is raised with
        // an empty list too when no hint was showing.
        actions.HintDeactivated?.Invoke(new HintDeactivatedData(_hinted.GetEntitiesList()));
        Unmark();
        _idleSeconds = 0;
    }

    private void Unmark()
    {
        // Clearing the flag takes the entity out of the group, so index 0 is a new one each time
        // and the loop ends.
        while (_hinted.Count > 0)
            _hinted[0].isHintEnabled = false;
    }

    /// <summary>
    /// Merges come first; producers are considered only when no candidate has a partner that passes
    /// the filter.
    /// </summary>
    private bool TryActivate()
    {
        var candidates = query.GetAllItemsEntities(item => item is { hasItemId: true, hasLock: true, @lock.Type: CellType.Free } && PassesFilter(item));
        while (candidates.Count > 0)
        {
            var first = Dice.Pick(candidates);
            if (mergeController.TryGetRandomItemToMerge(first, out var second) && PassesFilter(second))
                return Show(first, second);
            // Each round shows a hint or drops one candidate, so the search ends.
            candidates.Remove(first);
        }

        var producers = config.IsProducerHintEnabled ? query.GetProducerEntities(CanHint) : [];
        return producers.Count > 0 && Show(Dice.Pick(producers), null);
    }

    private bool Show(MergeGameEntity first, MergeGameEntity? second)
    {
        first.isHintEnabled = true;
        second?.isHintEnabled = true;
        actions.HintActivated?.Invoke(new HintActivatedData(first, second));
        return true;
    }

    private bool PassesFilter(MergeGameEntity item) => config.MergeHintItemFilter == null || config.MergeHintItemFilter(item);

    // A tap would bring something, whichever output is drawn.
    private bool CanHint(MergeGameEntity producer)
    {
        // At least one free cell is required here, even where a queue could take the items.
        if (!config.IsProducerHintEnabled
            || producer is not { isOnBoard: true, hasPosition: true, hasLock: true, @lock.Type: CellType.Free, produce.Items.Count: > 0 }
            || query.GetFirstCellEntity(cell => query.IsEmptyCell(cell.position.Position)) == null)
        {
            return false;
        }

        var outputs = producer.produce.Items.ConvertAll(output => multiplier.GetMultipliedItemData(output.ItemId!));
        // Each output must be affordable, but one that passes the filter is enough. With costs 1
        // and 4 and a currency of 3 there is no hint, since the draw might bring the dearer one.
        return outputs.TrueForAll(output => output.Cost <= currency.CurrencyAmount)
            && (config.ProducerHintItemFilter == null || outputs.Exists(output => config.ProducerHintItemFilter(output.ItemId)));
    }
}
