namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>Draws from a bag that holds each thing as often as its weight says.</summary>
public static class WeightedDraw
{
    /// <summary>The first one when all weights are 0.</summary>
    public static T Pick<T>(IReadOnlyList<T> things, Func<T, int> weightOf)
    {
        var total = things.Sum(thing => Math.Max(0L, weightOf(thing)));
        var drawn = (long)(total * (double)Dice.Float());
        foreach (var thing in things)
        {
            drawn -= Math.Max(0, weightOf(thing));
            if (drawn < 0)
                return thing;
        }
        return total == 0 ? things[0] : things.Last(thing => weightOf(thing) > 0);
    }
}
