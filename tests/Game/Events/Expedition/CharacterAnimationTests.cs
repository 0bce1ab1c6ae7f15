/*
 * Checks how a few drawn directions are extended by mirroring to the other side, and which one is
 * then played for a movement between two points. Both tests build their animations with Draw,
 * which names each one after its angle.
 */
using Oravine.Game.Events.Expedition.Looks;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>Which animation the character plays in which direction.</summary>
public sealed class CharacterAnimationTests
{
    /// <summary>
    /// An angle a is mirrored to 360 - a, so 90 serves 270. The straight 180 would meet itself and
    /// goes to its neighbour on the empty side, 181 or 179. Without 180, as in the third row,
    /// nothing is added.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 90, 180 }, new[] { 0, 90, 180, 181, 270, 360 })]
    [InlineData(new[] { 180, 270, 359 }, new[] { 1, 90, 179, 180, 270, 359 })]
    [InlineData(new[] { 0, 270 }, new[] { 0, 270 })]
    public void One_side_serves_the_other(int[] drawn, int[] all) => Assert.Equal(all, Draw(drawn).Keys.Order());

    /// <summary>
    /// Angles grow from straight up towards negative x. The way to (1, 1) is therefore 315, the
    /// mirrored copy of 45, which keeps the name "45".
    /// </summary>
    [Theory]
    [InlineData(1, 1, "45", true)]
    [InlineData(-1, 1, "45", false)]
    [InlineData(0, 1, "0", false)]
    [InlineData(0, -1, "180", false)]
    public void The_nearest_direction_is_played(float x, float y, string name, bool isMirrored)
    {
        var animation = CharacterAnimationConfigHelper.GetAnimationConfigByRotation(Draw(0, 45, 180), new(5, 5, 0), new(5 + x, 5 + y, 0));
        Assert.Equal((name, isMirrored), (animation.ActionAnimationName, animation.HorizontalReverse));
    }

    private static AnimationDirectionConfigDictionary Draw(params int[] angles)
    {
        AnimationDirectionConfigDictionary animations = [];
        foreach (var angle in angles)
            animations[angle] = new(Looped: true, $"{angle}", HorizontalReverse: false, 1);
        CharacterAnimationConfigHelper.EnsureFullCircle(animations);
        return animations;
    }
}
