using System.Globalization;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Where rewards stand, for each number of them; the first entry belongs to a single one.</summary>
public sealed record TargetTransformLayouts
{
    public required IReadOnlyList<IReadOnlyList<Vector3>> Positions { get; init; }

    /// <summary>In degrees.</summary>
    public required IReadOnlyList<IReadOnlyList<Vector3>> Rotations { get; init; }

    public required IReadOnlyList<IReadOnlyList<Vector3>> Scales { get; init; }

    /// <summary>The targets in the order in which their rewards appear: "2,0,1".</summary>
    public required IReadOnlyList<string> RevealOrder { get; init; }
}

/// <summary>Arranges as many targets as there are rewards to show.</summary>
public sealed class TargetTransformsContainer(SceneObject rewardsRoot, IReadOnlyList<SceneObject> targets, TargetTransformLayouts layouts) : Component
{
    /// <summary>How many targets are shown.</summary>
    public int NumberOfRewards { get; set; } = 9;

    public int MinAmount { get; init; } = 1;

    public int MaxAmount { get; init; } = 9;

    /// <summary>The places of the rewards that are shown now.</summary>
    public IReadOnlyList<SceneObject> TargetTransforms => GetPositions(NumberOfRewards);

    public SceneObject RewardsParent => rewardsRoot;

    /// <summary>A root with nine targets in the game's usual arrangement.</summary>
    public static Slot Build()
    {
        var targets = Enumerable.Range(1, 9).Select(number => new Slot($"Target {number}")).ToList();
        var root = new Slot("Rewards") { Content = [.. targets] };
        root.Add(new TargetTransformsContainer(root, targets, SettingsFile.Load<TargetTransformLayouts>("reward-targets")));
        return root;
    }

    /// <summary>Arranges the targets for a number of rewards. A number that has no arrangement leaves them as they are.</summary>
    public IReadOnlyList<SceneObject> GetPositions(int numberOfRewards)
    {
        NumberOfRewards = numberOfRewards;
        Validate();
        return [.. targets.Where(target => target.Active)];
    }

    /// <summary>The targets in the order in which their rewards appear.</summary>
    public IReadOnlyList<int> GetRevealOrder(int numberOfRewards) =>
        [.. layouts.RevealOrder[numberOfRewards - 1].Split(',').Select(index => int.Parse(index, CultureInfo.InvariantCulture))];

    public void Validate()
    {
        if (NumberOfRewards < MinAmount || NumberOfRewards > MaxAmount || NumberOfRewards > layouts.Positions.Count)
            return;
        var entry = NumberOfRewards - 1;
        for (var i = 0; i < Math.Min(MaxAmount, targets.Count); i++)
        {
            var target = targets[i];
            target.Active = i < NumberOfRewards;
            if (i < layouts.Positions[entry].Count)
                (target.Position, target.EulerAngles, target.Scale) = (layouts.Positions[entry][i], layouts.Rotations[entry][i], layouts.Scales[entry][i]);
        }
    }
}
