/*
 * Moves the bullets of equally coloured shooters in the holder onto one of them and destroys the
 * rest. HasMergeOptions only looks; MergeMachinesByColor changes amounts, calls the destroyer and
 * returns the merges it made. Both select at most one chain among the glued groups and sort the
 * other shooters by colour. The merge then keeps a fixed order: loose shooters into the chain,
 * equal colours within the chain, the colours left over, and last the sweep of empty shooters in
 * both holders.
 */
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.Model;

/// <summary>
/// Merges the holder's shooters by colour: one takes the bullets of the others. Of the glued groups in the holder,
/// one of mixed colours (the chain) stays together and is filled first; all others are taken apart.
/// </summary>
public static class VedevIvuveMergeUtility
{
    /// <summary>Whether a merge would change anything now.</summary>
    public static bool HasMergeOptions(VedevIvuveLevelState state, IConnectedShooters connected)
    {
        if (state.MachineHolder.Count < 2)
            return false;

        var chain = SelectChain(FindConnectedGroups(state, connected));
        // Only the chain is left out here, so ordinary members of the other glued groups are
        // compared by colour as if they were free.
        var loose = GroupByColor(state, LooseShooters(state, chain));
        if (loose.Values.Any(shooters => shooters.Count > 1))
            return true;
        if (chain == null)
            return false;

        // Jokers in the chain are not compared. A chain of red and blue offers a merge if a loose
        // blue exists, or if it has a second blue itself.
        var inChain = chain.MachineIds.FindAll(id => !state.World.GetEntity(id)!.HasComponent<JokerComponent>());
        return inChain.Exists(id => loose.ContainsKey(ColorOf(state, id)))
            || GroupByColor(state, inChain).Values.Any(shooters => shooters.Count > 1);
    }

    public static List<MergeInfo> MergeMachinesByColor(VedevIvuveLevelState state, IConnectedShooters connected, IMachineDestroyer destroyer)
    {
        var merges = new List<MergeInfo>();
        if (state.MachineHolder.Count == 0)
            return merges;

        var groups = FindConnectedGroups(state, connected);
        var chain = SelectChain(groups);

        // Members of the groups that are taken apart join the loose shooters, special ones too.
        var takenApart = groups.Where(group => group != chain).SelectMany(group => group.MachineIds);
        // Ordinary members of the groups taken apart are among the loose shooters already; without
        // Distinct a shooter would stand twice in its list and give its bullets twice.
        var loose = GroupByColor(state, LooseShooters(state, chain).Concat(takenApart).Distinct());

        if (chain != null)
        {
            // The first member of a colour takes all loose shooters of it. Remove drops the
            // colour, so neither a later member nor the last loop meets those shooters again.
            foreach (var id in chain.MachineIds)
                if (loose.Remove(ColorOf(state, id), out var givers))
                    merges.Add(Merge(state, id, givers, destroyer));
            foreach (var shooters in GroupByColor(state, chain.MachineIds).Values)
                if (shooters.Count > 1)
                {
                    // Say red A had 5 bullets, red B has none, and A has just taken 3 from loose
                    // C. With equally many friends in the holder the empty B is the target: the
                    // entry for C is turned from A to B, and A hands over 8.
                    var target = SelectTarget(state, connected, shooters);
                    // What one of them got before has gone on to the one that remains.
                    for (var i = 0; i < merges.Count; i++)
                        if (shooters.Contains(merges[i].TargetMachineId))
                            merges[i] = merges[i] with { TargetMachineId = target };
                    merges.Add(Merge(state, target, shooters, destroyer));
                }
        }

        foreach (var shooters in loose.Values)
            if (shooters.Count > 1)
                merges.Add(Merge(state, SelectTarget(state, connected, shooters), shooters, destroyer));

        // The sweep comes after the merges, because a shooter that was empty may have been filled
        // by them. The extra holder takes no part in merging but is swept too.
        DestroyEmptyShooters(state, state.MachineHolder, connected, destroyer);
        DestroyEmptyShooters(state, state.ExtraHolder, connected, destroyer);
        return merges;
    }

    private static List<ConnectedGroup> FindConnectedGroups(VedevIvuveLevelState state, IConnectedShooters connected)
    {
        var groups = new List<ConnectedGroup>();
        var seen = new HashSet<int>();
        foreach (var id in state.MachineHolder)
        {
            if (seen.Contains(id) || !IsOrdinaryShooter(state, id) || !connected.IsConnected(id))
                continue;
            var members = ConnectedWithin(state.MachineHolder, id, connected);
            seen.UnionWith(members);
            // A group with a single member in the holder stays loose. A member without a colour
            // counts as colour -1, which makes the group mixed beside a real colour.
            if (members.Count > 1)
                groups.Add(new ConnectedGroup(
                    members,
                    members.Select(member => ColorOf(state, member)).Distinct().Count() > 1,
                    members.Exists(member => IsEmpty(state, member)),
                    members.Min(member => state.MachineHolder.IndexOf(member))));
        }
        return groups;
    }

    private static ConnectedGroup? SelectChain(List<ConnectedGroup> groups) => groups
        .Where(group => group.IsMixed)
        .OrderByDescending(group => group.MachineIds.Count)
        .ThenByDescending(group => group.HasEmptyShooter)
        .ThenBy(group => group.LeftmostSlot)
        .FirstOrDefault();

    private static IEnumerable<int> LooseShooters(VedevIvuveLevelState state, ConnectedGroup? chain)
        => state.MachineHolder.Where(id => IsOrdinaryShooter(state, id) && chain?.MachineIds.Contains(id) != true);

    // Colours keep the order in which they are first met.
    private static OrderedDictionary<int, List<int>> GroupByColor(VedevIvuveLevelState state, IEnumerable<int> machineIds)
    {
        var byColor = new OrderedDictionary<int, List<int>>();
        foreach (var id in machineIds)
        {
            // Whoever is skipped here never gives bullets, though as a chain member it can still
            // receive them from loose shooters.
            if (ShooterOf(state, id) == null || IsMoreThanBullets(state, id))
                continue;
            var color = ColorOf(state, id);
            if (!byColor.TryGetValue(color, out var shooters))
                byColor.Add(color, shooters = []);
            shooters.Add(id);
        }
        return byColor;
    }

    // The best target has most friends beside it, then no bullets, then the lowest slot.
    private static int SelectTarget(VedevIvuveLevelState state, IConnectedShooters connected, List<int> machineIds) => machineIds
        .OrderByDescending(id => connected.GetConnectedMachines(id).Count(state.MachineHolder.Contains))
        .ThenByDescending(id => IsEmpty(state, id))
        .ThenBy(id => state.MachineHolder.IndexOf(id))
        .First();

    private static MergeInfo Merge(VedevIvuveLevelState state, int targetId, List<int> machineIds, IMachineDestroyer destroyer)
    {
        // The amounts are copied first, as they are needed after the givers are set to 0. A target
        // of 4 with givers of 6 and 0 ends at 10; both givers are destroyed, but only the first is
        // named in the MergeInfo.
        var givers = machineIds
            .Where(id => id != targetId)
            .Select(id => (Id: id, Bullets: ShooterOf(state, id)!.Amount.Value))
            .ToList();
        ShooterOf(state, targetId)!.Amount.Value += givers.Sum(giver => giver.Bullets);

        // A shooter with bullets cannot be destroyed.
        foreach (var giver in givers)
            ShooterOf(state, giver.Id)!.Amount.Value = 0;
        foreach (var giver in givers)
            destroyer.DestroyMachineAndDisconnectFromGroup(giver.Id, giver.Bullets > 0
                ? VedevIvuveMachineDestroyAnimationType.Merger
                : VedevIvuveMachineDestroyAnimationType.None);

        return new MergeInfo(targetId, givers.Where(giver => giver.Bullets > 0).Select(giver => giver.Id).ToList());
    }

    // A glued group goes when all its members in the list are empty. Halves of a pair wait for each other.
    private static void DestroyEmptyShooters(
        VedevIvuveLevelState state, List<int> machineIds, IConnectedShooters connected, IMachineDestroyer destroyer)
    {
        var empty = new List<int>();
        var seen = new HashSet<int>();
        foreach (var id in machineIds)
        {
            if (seen.Contains(id) || !IsEmpty(state, id) || state.World.GetEntity(id)!.HasComponent<PairComponent>())
                continue;
            // Only members in the same list are asked; one that is elsewhere does not hold the
            // others back.
            var group = ConnectedWithin(machineIds, id, connected);
            seen.UnionWith(group);
            if (group.TrueForAll(member => IsEmpty(state, member)))
                empty.AddRange(group);
        }
        foreach (var id in empty)
            destroyer.DestroyMachineAndDisconnectFromGroup(id, VedevIvuveMachineDestroyAnimationType.None);
    }

    /// <summary>
    /// Trims the list from GetConnectedMachines in place, so it must be one that the caller may
    /// change. It must also contain the id itself, or a lone empty shooter would not be swept.
    /// </summary>
    private static List<int> ConnectedWithin(List<int> machineIds, int id, IConnectedShooters connected)
    {
        var members = connected.GetConnectedMachines(id);
        members.RemoveAll(member => !machineIds.Contains(member));
        return members;
    }

    private static ShooterComponent? ShooterOf(VedevIvuveLevelState state, int id)
        => state.World.GetEntity(id) is { } entity && entity.TryGetComponent<ShooterComponent>(out var shooter) ? shooter : null;

    /// <summary>
    /// False for a missing entity or one that is no shooter, so a group with such a member is not
    /// swept.
    /// </summary>
    private static bool IsEmpty(VedevIvuveLevelState state, int id) => ShooterOf(state, id) is { Amount.Value: 0 };

    private static int ColorOf(VedevIvuveLevelState state, int id)
        => state.World.GetEntity(id) is { } entity && entity.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : -1;

    // Merged away, a jelly would take its further colours with it, and half of a pair would leave the other alone for good.
    private static bool IsMoreThanBullets(VedevIvuveLevelState state, int id)
        => state.World.GetEntity(id) is { } entity
            && (entity.HasComponent<PairComponent>() || entity.TryGetComponent<ColorPhasesComponent>(out var colors) && colors.HasLaterPhase);

    private static bool IsOrdinaryShooter(VedevIvuveLevelState state, int id)
        => state.World.GetEntity(id) is { } entity
            && entity.HasComponent<ShooterComponent>()
            && !entity.HasComponent<JokerComponent>()
            && !entity.HasComponent<PairComponent>()
            && !entity.HasComponent<ColorPhasesComponent>();

    /// <summary>
    /// The member list compares by reference, so two groups are unequal even if the rest matches;
    /// telling the chain from the others relies on that.
    /// </summary>
    private sealed record ConnectedGroup(List<int> MachineIds, bool IsMixed, bool HasEmptyShooter, int LeftmostSlot);
}
