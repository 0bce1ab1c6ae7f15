using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.Mock;

namespace Oravine.Game.Tests.Events.Expedition;

public sealed class ExpeditionMockDataTests
{
    [Fact]
    public void Whatever_a_chapter_says_it_gets_the_same_stages_reward_and_cost()
    {
        var chapter = ExpeditionMockData.Instance.GetChapterConfigDataMock("c2");
        var interaction = chapter.Interactions![0];
        Assert.Equal((23, 2, "c2_s1_r1_i1_d1"), (chapter.Interactions.Count, chapter.Stages!.Count, interaction.InteractionId));
        Assert.Equal(("coin", 100, "FakeText", 1L), (interaction.Rewards!.Rewards[0].Name, interaction.Rewards.Rewards[0].Amount, interaction.Cost![0].Name, interaction.Cost[0].Amount));
    }

    [Fact]
    public void A_listed_event_is_read_with_its_chapters()
    {
        var data = ExpeditionMockData.GetLiveOpData();
        Assert.Equal(("ExpeditionMock", 13, 8), (data.EventId, data.Theme!.ClientAssets!.Count, data.Config.Chapters.Count));
        Assert.Equal((NonLinearChapterInfoStatus.Opened, "lava"), (data.Config.Chapters[0].Status, data.Config.Chapters[1].AssetKey));
        Assert.Equal((NonLinearChapterInfoStatus.Opened, NonLinearChapterInfoStatus.Unknown), (ExpeditionMockData.MapStatus("Opened"), ExpeditionMockData.MapStatus("active")));
    }
}
