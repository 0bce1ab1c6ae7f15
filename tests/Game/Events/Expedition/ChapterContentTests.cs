/*
 * Reads the shipped chapter and calendar documents without starting a game and works out whether
 * an expedition can be finished at a fair price. Static fields load the event configuration and
 * all steps once; the tests count wins, compare the starting acorns with the lessons and search
 * each chapter for dead ends. Acorns are kept apart from the other materials, since levels pay
 * acorns while materials come from what steps yield.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>What the shipped chapters cost, worked out from their documents.</summary>
public sealed class ChapterContentTests
{
    private const string Acorns = "expedition_acorn";

    private static readonly JsonObject Event = Read("backend/calendar/expedition.json")["events"]!["expedition"]!["data"]!["config"]!.AsObject();

    /// <summary>
    /// Files are taken in name order and steps in document order; the lesson test and the search
    /// for dead ends both rely on that order. A step id that occurs twice makes ToDictionary throw,
    /// which fails the whole class.
    /// </summary>
    private static readonly Dictionary<string, Step> Steps = Directory.GetFiles(ContentFolder.File("backend/expedition"), "*.json").Order()
        .SelectMany(file => JsonNode.Parse(File.ReadAllText(file))!.AsObject()).SelectMany(chapter => chapter.Value!["interactions"]!.AsObject())
        .ToDictionary(interaction => interaction.Key, interaction => Step.Read(interaction.Value!));

    public static TheoryData<string> Chapters => [.. Steps.Keys.Select(ChapterOf).Distinct()];

    [Fact]
    public void An_expedition_takes_about_sixty_wins()
    {
        // The main road is the shortest way to the grand prize.
        var whole = CountWins(Steps.Values);
        // Steps without points lie off the main road, so leaving them out gives the shortest way.
        var shortest = CountWins(Steps.Where(step => step.Value.Points > 0).Select(step => step.Value));
        Assert.InRange(shortest, 40, 60);
        Assert.InRange(whole, 55, 75);
    }

    [Fact]
    public void The_first_acorns_last_for_the_lessons()
    {
        // Lessons can have triggers other than steps; those are dropped, since no acorns can be
        // counted for them.
        var lessons = Event["ftue"]!.AsArray().Select(lesson => (string)lesson!["trigger"]!).Where(Steps.ContainsKey).ToList();
        // Finds the step whose lesson sends the player off to win a level, the point at which the
        // acorns should have run out.
        var outOfAcorns = lessons.FindIndex(id => (string)Event["ftue"]!.AsArray().First(lesson => (string)lesson!["trigger"]! == id)!["stepName"]! == "ReturnFromLevel");
        var first = (int)Event["settings"]!["initialFtueAmountValue"]!;
        var spent = Steps.TakeWhile(step => step.Key != lessons[outOfAcorns]).Where(step => step.Value.Points > 0).Sum(step => step.Value.Acorns);
        // The starting amount must pay for all main steps before that one but not for the step
        // itself. With 40 spent before and a price of 30, it has to lie between 40 and 69.
        Assert.InRange(first, spent, spent + Steps[lessons[outOfAcorns]].Acorns - 1);
    }

    /// <summary>In whatever order somebody spends what the treasures hold.</summary>
    [Theory]
    [MemberData(nameof(Chapters))]
    public void Nobody_can_run_out_of_material(string chapter)
    {
        var steps = Steps.Where(step => ChapterOf(step.Key) == chapter).ToDictionary();
        var seen = new HashSet<string>();
        // The first step of the chapter counts as done, because every other step needs a finished
        // one that leads to it.
        Play([steps.First().Key]);

        // Searches depth first through the orders in which paid steps can be done. The set passed
        // in grows by the free steps, so each call needs a set of its own.
        void Play(HashSet<string> done)
        {
            // What costs no material is done at once; a stage's gate opens with its last point.
            var purse = new Dictionary<string, int>();
            List<string> choices;
            // RemoveAll does the free steps as a side effect: done.Add returns true and so also
            // removes them from the choices. The round repeats as long as one was added, since
            // each may open others or yield material.
            do
            {
                purse.Clear();
                // The purse is worked out anew from all finished steps, finds added and prices
                // taken off: finds of 3 and a price of 2 leave 1.
                foreach (var (name, amount) in done.SelectMany(id => steps[id].Finds.Concat(steps[id].Materials.Select(cost => KeyValuePair.Create(cost.Key, -cost.Value)))))
                    purse[name] = purse.GetValueOrDefault(name) + amount;
                // One finished predecessor is enough to reach a step, even where several lead to
                // it.
                choices = [.. steps.Keys.Where(id => !done.Contains(id) && done.Any(other => steps[other].Next.Contains(id)) && IsOpen(id, done))];
            }
            while (choices.RemoveAll(id => steps[id].Materials.Count == 0 && done.Add(id)) > 0);

            // The sorted ids make the same key for the same set, whatever the order it was reached
            // in. Each set is thus searched once, which keeps the number of orders from
            // multiplying.
            if (!seen.Add(string.Join(' ', done.Order())) || done.Count == steps.Count)
                return;
            // What remains must be payable in full from the purse; if nothing is, the player is
            // stuck and the test fails with purse and missing steps.
            choices.RemoveAll(id => steps[id].Materials.Any(cost => purse.GetValueOrDefault(cost.Key) < cost.Value));
            Assert.True(choices.Count > 0, $"Stuck with {string.Join(", ", purse)} before {string.Join(", ", steps.Keys.Except(done))}");
            foreach (var choice in choices)
                Play([.. done, choice]);
        }

        // A completion gate waits for all steps with points in its own stage; other types are open
        // as soon as they are reached.
        bool IsOpen(string id, HashSet<string> done) => steps[id].Type != "completion_gate"
            || steps.Where(step => StageOf(step.Key) == StageOf(id) && step.Value.Points > 0).All(step => done.Contains(step.Key));
    }

    private static JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(ContentFolder.File(file)))!;

    private static string ChapterOf(string id) => id.Split('_')[0];

    private static string StageOf(string id) => id.Split('_')[1];

    /// <summary>The wins of a player who gets what the levels pay from the first one on that lists the event.</summary>
    private static int CountWins(IEnumerable<Step> steps)
    {
        // The gift of acorns at the start is taken off first. If it covers everything, the loop
        // below doesn't run and the answer is 0 wins.
        var missing = steps.Sum(step => step.Acorns) - (int)Event["settings"]!["initialFtueAmountValue"]!;
        var pay = Event["currencyPerLevel"]!.AsArray().Single()!;
        var difficulty = Json.Read<LevelDifficultyConfigDataModel>(File.ReadAllText(ContentFolder.File("settings/initial-models/LevelDifficultyConfigDataModel.json")))!;
        // Progress is one less than the number of the level being played, so the first paying
        // level 21 would be looked up as 20.
        var progress = (int)pay["fromLevel"]! - 1;
        var wins = 0;
        for (; missing > 0; wins++, progress++)
        {
            // Super hard is asked first, so a progress in both lists gets the super hard pay. The
            // last win may overshoot: 20 missing acorns at 8 a level take 3 wins.
            missing -= (int)pay[
                difficulty.superHardProgressList.Contains(progress) ? "superHardLevels" : difficulty.hardProgressList.Contains(progress) ? "hardLevels" : "regularLevel"]!;
        }

        return wins;
    }

    private sealed record Step(string Type, int Points, int Acorns, Dictionary<string, int> Materials, Dictionary<string, int> Finds, HashSet<string> Next)
    {
        public static Step Read(JsonNode step)
        {
            var costs = step["cost"]?.AsObject().ToDictionary(cost => cost.Key, cost => (int)cost.Value!) ?? [];
            // Takes the acorns out of the costs, so that Materials holds the rest; a step without
            // an acorn price gets 0.
            costs.Remove(ChapterContentTests.Acorns, out var acorns);
            // Just rewards of type "dynamic" count as finds, since the others can't pay for steps.
            var finds = step["rewards"]?.AsArray().Where(reward => (string?)reward!["type"] == "dynamic").ToDictionary(reward => (string)reward!["name"]!, reward => (int)reward!["amount"]!);
            return new((string)step["type"]!, (int?)step["points"] ?? 0, acorns, costs, finds ?? [], [.. step["next"]?.AsArray().Select(next => (string)next!) ?? []]);
        }
    }
}
