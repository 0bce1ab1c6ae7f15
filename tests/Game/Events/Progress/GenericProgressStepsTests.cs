using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.Tests.Events.Progress;

/// <summary>What a track's views are told to play, written as words: the steps of one show are parted by bars.</summary>
public sealed class GenericProgressStepsTests
{
    private static readonly GenericProgressConfig Track = new()
    {
        Missions =
        [
            new() { MissionIndex = 0, TargetPoint = 50 },
            new() { MissionIndex = 1, StartPoint = 50, TargetPoint = 120, IsCheckpoint = true },
            new() { MissionIndex = 2, StartPoint = 120, TargetPoint = 200 },
            new() { MissionIndex = 3, StartPoint = 200, TargetPoint = 300 },
        ],
        Extension = new JObject { ["maxLife"] = 3 },
    };

    // A state is written as mission:points:lives, the prizes that wait as their missions.
    [Theory]
    [InlineData("plain", "1:70", "", "", "idle 1:70, no badge")]
    [InlineData("plain", "1:70 3:210", "", "1 2", "idle 1:70 | +140 | 1:70-120 2:120-200 3:200-210 | badge in 2")]
    [InlineData("plain", "1:70 3:210", "0", "0 1 2", "badge 1, idle 1:70 | +140 | 1:70-120 2:120-200 3:200-210 | badge 3")]
    [InlineData("plain", "2:150 1:60", "", "", "idle 2:150 | 2:150-120 1:120-50 | 1:0-60")]
    [InlineData("plain", "0:30 0:0", "", "", "idle 0:30 | 0:30-0")]
    [InlineData("plain", "1:70 9:900", "", "", "idle 1:70 | +830")]
    [InlineData("LifeBased", "2:150:1 1:60:3", "", "", "idle 2:150, life 1 | life 1-0 | 2:150-120 1:120-50 | life 1+3 | 1:50-60")]
    [InlineData("LifeBased", "2:150:3 2:150:2", "", "", "idle 2:150, life 3, no badge | life 3-2")]
    [InlineData("LifeBased", "1:70:2 2:130:2", "", "1", "idle 1:70, life 2 | +60 x2 | 1:70-120 2:120-130 | badge in 1 x2")]
    [InlineData("LifeBasedPopup", "2:150:1 1:60:3", "", "", "idle 1:60, life 3")]
    [InlineData("LifeBasedPopup", "2:150:1 1:50:3", "", "", "idle 2:150, life 1 | life 1-0 | 2:150-120 1:120-50 | life 1+3 | 1:50-50")]
    [InlineData("LifeBasedPopup", "0:40:1 1:50:3", "", "", "idle 0:40, life 1 | +10 x1 | 0:40-50 1:50-50 | life 1+3")]
    [InlineData("LifeBasedPopupV2", "2:150:1 1:50:3 1:60:3", "", "", "idle 2:150, life 1 | life 1-0 | 2:150-120 1:120-50 | life 0+3 | 1:50-60")]
    [InlineData("LifeBasedPopupV2", "2:150:1 1:50:3 1:60:2", "", "", "idle 2:150, life 1 | life 1-0 | 2:150-120 1:120-50 | life 0+3 | 1:50-60 | life 3-2")]
    [InlineData("LifeBasedPopupV2", "1:60:2 1:90:3", "", "", "idle 1:60, life 2 | +30 x2 | 1:60-90 | life 2^3")]
    [InlineData("LifeBasedPopupV2", "1:60:2 2:120:3", "", "1", "idle 1:60, life 2 | +60 x2 | 1:60-120 2:120-120 | life 2+3 | badge in 1 x3")]
    [InlineData("lifebasedpopupv2", "2:150 1:60", "", "", "idle 2:150 | 2:150-120 1:120-50 | 1:0-60")]
    public void A_view_replays_what_has_happened(string kind, string states, string shownPrizes, string prizes, string expected)
    {
        var queued = states.Split(' ').Select(StateOf).ToList();
        queued[0].MetaData!.UnclaimedMissions = Numbers(shownPrizes);
        var convertor = new GenericProgressControllerFactory("e", Track, new Prizes(Numbers(prizes)), new RecordingLogger()).GetConvertor(kind);

        Assert.Equal(expected, Describe(convertor.ConvertorProgressDataToViewData(queued, false, false, false)));
    }

    [Theory]
    [InlineData("3:300", "", "idle 3:300, no badge | explain | done, go on")]
    [InlineData("2:150", "1", "badge 1, idle 2:150 | explain | time is up, collect")]
    public void A_first_look_after_the_end_explains_and_ends(string state, string prizes, string expected)
    {
        var convertor = new GenericProgressControllerFactory("e", Track, new Prizes(Numbers(prizes)), new RecordingLogger()).GetConvertor(null);
        Assert.Equal(expected, Describe(convertor.ConvertorProgressDataToViewData([StateOf(state)], firstAppearance: false, showFtue: true, isEnded: true)));
    }

    [Fact]
    public void Each_view_goes_on_from_what_it_has_shown()
    {
        var controller = new GenericProgressControllerFactory("e", Track, new Prizes([]), new RecordingLogger()).Create("popup", null);
        string? Look() => Describe(controller.GetViewData(false, false, false));
        void Reach(string state, string id = "e") => SignalBus.Get<GenericProgressDataUpdatedSignal>().Invoke(StateOf(state) with { EventId = id });
        void Shown(string view) => SignalBus.Get<GenericProgressShownSignal>().Invoke("e", view);

        Assert.Null(controller.GetViewData(false, false, false));
        Reach("0:10");
        Reach("0:20", "other");
        Reach("0:30");
        Look();
        Reach("0:45");
        Shown("icon");
        Assert.Equal("idle 0:10 | +35 | 0:10-45", Look());

        Reach("1:60");
        Shown("popup");
        Assert.Equal("idle 0:45 | +15 | 0:45-50 1:50-60", Look());
        controller.Deinitialize();
    }

    private static GenericProgressStateData StateOf(string text) => Numbers(text.Replace(':', ' ')) is [var mission, var points, .. var lives]
        ? new("e", mission, points, MetaData: new(), Extension: lives is [var life] ? new JObject { ["lifeItem"] = life } : null)
        : throw new ArgumentException(text);

    private static List<int> Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];

    private static string Describe(GenericProgressViewData? view) =>
        string.Join(" | ", view!.ProgressSteps.Select(step => string.Join(", ", step.OfType<GenericProgressComponentData>()
            .OrderBy(part => part is GenericProgressOutRewardIndicationComponentData)
            .Select(Describe).Where(text => text != ""))));

    private static string Describe(GenericProgressComponentData part) => part switch
    {
        GenericProgressIdleBarComponentData { IdleMissionBarComponentData: var idle } => $"idle {idle.MissionIndex}:{idle.CurrentAmount}",
        GenericProgressBarComponentData bar => string.Join(' ', bar.ProgressMissions.Select(segment => $"{segment.MissionIndex}:{segment.FromPoint}-{segment.ToPoint}")),
        GenericProgressAccumulationComponentData gain => $"+{gain.AccumulationPoint}{Lives(gain.Life)}",
        GenericProgressInRewardIndicationComponentData badge => $"badge in {badge.RewardsToCollect}{Lives(badge.Life)}",
        GenericProgressRewardIndicationComponentData badge => $"badge {badge.RewardsToCollect}",
        GenericProgressOutRewardIndicationComponentData => "no badge",
        GenericProgressIdleLifeComponentData life => $"life {life.Life}",
        GenericProgressDecreaseLifeComponentData life => $"life {life.FromLife}-{life.ToLife}",
        GenericProgressIncreaseLifeComponentData life => $"life {life.FromLife}+{life.Life}",
        GenericProgressIncreaseLifeInAirComponentData life => $"life {life.FromLife}^{life.Life}",
        GenericProgressInfoComponentData => "explain",
        GenericProgressEndComponentData end => $"{(end.FinishedAllMissions ? "done" : "time is up")}, go on",
        GenericProgressEndCollectAllComponentData end => $"{(end.FinishedAllMissions ? "done" : "time is up")}, collect",
        _ => "",
    };

    private static string Lives(int life) => life == 0 ? "" : $" x{life}";

    private sealed class Prizes(List<int> unclaimed) : IGenericProgressRewardsService
    {
        public void ClaimMissionRewards(string eventId, int missionIndex) { }

        public IReadOnlyList<IGenericRewardData>? GetMissionRewardsData(string eventId, int missionIndex) => null;

        public List<int> GetUnclaimedMissions(string eventId) => [.. unclaimed];

        public List<GenericRewardsPayloadData> GetMissionRewardsPayloadData(string eventId, int missionIndex) => [];
    }
}
