/*
 * Checks how InteractionInfoHelper reads ids such as c1_s1_r1_i1_d1: which are valid, what numbers
 * they hold, and what place each one gets among the others of its chapter. The helper is called
 * directly; a game is set up just where errors are expected to be reported.
 */
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>What the ids of interactions say about their chapter.</summary>
public sealed class InteractionIdTests
{
    /// <summary>
    /// Each part becomes two digits, so c12_s3_r2_i10_d4 gives 12 03 02 10 04. The r part may be
    /// left out, which shortens the result; the d part may not.
    /// </summary>
    [Theory]
    [InlineData("c1_s1_r1_i1_d1", true, "0101010101")]
    [InlineData("c12_s3_r2_i10_d4", true, "1203021004")]
    [InlineData("c2_s1_i3_d1", true, "02010301")]
    [InlineData("", false, null)]
    [InlineData(null, false, null)]
    [InlineData("c1_s1_r1_i1", false, null)]
    public void An_id_is_read(string? id, bool isValid, string? numbers)
    {
        Assert.Equal(isValid, InteractionInfoHelper.IsValidInteractionId(id));
        if (isValid)
            Assert.Equal(numbers, InteractionInfoHelper.GetInteractionInfoFromInteractionId(id!).IdInfo.NumericIdFormat);
    }

    [Fact]
    public void Items_steps_and_followers_are_counted_in_the_order_of_the_chapter()
    {
        // These are out of order: the keys keep this order, while the numbering goes by the ids.
        // The first one here is therefore item 2 in stage 1, and as the last of the chapter it is
        // followed by itself.
        string[] ids = ["c1_s2_r1_i1_d1", "c1_s1_r1_i1_d2", "c1_s1_r1_i1_d1", "c1_s1_r1_i2_d1"];
        var infos = InteractionInfoHelper.GetInteractionsInfoForNonLinear(ids.Select(id => new NonLinearInteractionData { InteractionId = id }));

        Assert.Equal(ids, infos.Keys);
        Assert.Equal(
            [
                "c1_s1_r1_i1_d1: item 0, step 1/2, stage 0, at 1_1_1, then c1_s1_r1_i1_d2 to c1_s1_r1_i2_d1",
                "c1_s1_r1_i1_d2: item 0, step 2/2, stage 0, at 1_1_1, then c1_s1_r1_i2_d1 to c1_s1_r1_i2_d1",
                "c1_s1_r1_i2_d1: item 1, step 1/1, stage 0, at 1_1_2, then c1_s2_r1_i1_d1 to c1_s1_r1_i2_d1",
                "c1_s2_r1_i1_d1: item 2, step 1/1, stage 1, at 2_1_1, then c1_s2_r1_i1_d1 to c1_s2_r1_i1_d1",
            ],
            infos.Values.OrderBy(info => info.IdInfo.InteractionId, StringComparer.Ordinal).Select(info =>
                $"{info.IdInfo.InteractionId}: item {info.ItemIndex}, step {info.ProgressIndex}/{info.ProgressTargetIndex}, stage {info.StageOrderIndex}, "
                + $"at {info.SpawnId}, then {info.FollowingInteractionId} to {info.FinalStageInteractionId}"));
        // This other reading of the same ids names the spawn by the stage alone: 2 in place of
        // 2_1_1.
        Assert.Equal("2", InteractionInfoHelper.GetInteractionsInfo(infos.Keys.Select(id => new NonLinearInteractionData { InteractionId = id }))[ids[0]].SpawnId);
    }

    [Fact]
    public void What_can_t_be_read_is_reported_and_counts_as_1()
    {
        using var game = new TestGame();
        new TestExpedition(game).Start();
        game.ExpectError("Couldn't parse value 'x' to int");
        game.ExpectError("Wrong Interaction Id: 'c1_s1' to low format");
        game.ExpectError("Source string '' didn't match {prefix}{integerSubstring} format");
        game.ExpectError("Couldn't parse value '' to int");

        // The first id has an unreadable stage, the second no depth at all; both fall back to 1
        // after the errors listed above.
        Assert.Equal((1, 1), (InteractionInfoHelper.ToStageIdNumeric("c1_sx_r1_i1_d1"), InteractionInfoHelper.ToDepthIdNumeric("c1_s1")));
    }
}
