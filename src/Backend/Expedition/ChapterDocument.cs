using System.Text.RegularExpressions;
using Oravine.Backend.Content;

namespace Oravine.Backend.Expedition;

/// <summary>The chapters of every expedition, in the order of their numbers. The README of the content folder explains their members.</summary>
internal sealed partial class ChapterDocument(BackendOptions options) : Document<IReadOnlyList<Chapter>>(options, "expedition")
{
    /// <summary>The game sorts stages as texts.</summary>
    private const int MostStages = 9;

    private static readonly string[] Types =
        ["obstacle", "upgradable", "activity_obstacle", "bonus_gate", "treasure", Interaction.Teleport, Interaction.Gate];

    private static readonly string[] Libraries = ["library", "library-rewards", "library-gates"];

    protected override IReadOnlyList<Chapter> Read(Member root)
    {
        var members = root.Members().OrderBy(NumberOf).ToList();
        var chapters = members.ConvertAll(ReadChapter);
        var known = chapters.SelectMany(chapter => chapter.Interactions).Select(interaction => interaction.Id).ToHashSet();
        foreach (var (member, chapter) in members.Zip(chapters))
        {
            CheckLinks(member, chapter, known);
            CheckStages(member, chapter);
        }

        return chapters;
    }

    private static int NumberOf(Member chapter) =>
        ChapterId().IsMatch(chapter.Name) && int.TryParse(chapter.Name[1..], out var number) ? number : throw chapter.Fault("must be called c1, c2 and so on");

    private static Chapter ReadChapter(Member chapter)
    {
        chapter.AllowOnly("looks", "theme", "stages", "interactions", "tasks");
        var stages = chapter["stages"].Items().ToList();
        if (stages.Count is 0 or > MostStages)
            throw chapter["stages"].Fault($"must hold from 1 to {MostStages} stages");
        foreach (var reward in stages.SelectMany(stage => stage.Items()))
            reward["type"].Text();

        var interactions = chapter["interactions"].Members().Select(interaction => ReadInteraction(interaction, chapter.Name)).ToList();
        if (interactions.Count == 0)
            throw chapter["interactions"].Fault("must hold an interaction");
        return new(
            chapter.Name, chapter["looks"].Text(), chapter["theme"].Text(), stages.ConvertAll(stage => stage.Node!), interactions,
            [.. chapter["tasks"].Items().Select(task => ReadTask(task, interactions))]);
    }

    private static Interaction ReadInteraction(Member interaction, string chapterId)
    {
        interaction.AllowOnly("type", "item", "library", "points", "cost", "next", "rewards", "options");
        if (!InteractionId().IsMatch(interaction.Name) || !interaction.Name.StartsWith($"{chapterId}_", StringComparison.Ordinal))
            throw interaction.Fault($"must be called like {chapterId}_s1_r1_i1_d1: stage, road, item and step");
        if (!Types.Contains(interaction["type"].Text()))
            throw interaction["type"].Fault($"is none of {string.Join(", ", Types)}");
        var library = interaction["library"].IfPresent?.Text() ?? Libraries[0];
        if (!Libraries.Contains(library))
            throw interaction["library"].Fault($"is none of {string.Join(", ", Libraries)}");

        // What a run brings may wait for its end, and only plain goods can wait.
        foreach (var reward in interaction["rewards"].Items())
        {
            if (reward["type"].Text() is not ("basic" or "dynamic"))
                throw reward["type"].Fault("must be basic, or dynamic for a currency");
            reward["amount"].Whole(least: 1);
        }

        foreach (var option in interaction["options"].Members())
            option.Text();
        return new(
            interaction.Name, interaction["type"].Text(), interaction["item"].Text(), library, interaction["points"].IfPresent?.Whole() ?? 0,
            interaction["cost"].Members().ToDictionary(cost => cost.Name, cost => cost.Whole(least: 1)), [.. interaction["next"].Items().Select(next => next.Text())],
            interaction["rewards"].Node, interaction["options"].Node);
    }

    private static ChapterTask ReadTask(Member task, List<Interaction> interactions)
    {
        task.AllowOnly("item", "count", "text", "rewards");
        var item = task["item"].Text();
        var count = task["count"].Whole(least: 1, most: Math.Max(1, interactions.Count(interaction => interaction.Item == item)));
        if (!interactions.Exists(interaction => interaction.Item == item))
            throw task["item"].Fault("is on no interaction of the chapter");
        if (!task["rewards"].Items().Any())
            throw task["rewards"].Fault("must hold a reward");
        return new(item, count, task["text"].Text(), task["rewards"].Node!);
    }

    private static void CheckLinks(Member member, Chapter chapter, HashSet<string> known)
    {
        var reached = new HashSet<string> { chapter.Interactions[0].Id };
        var open = new Queue<string>(reached);
        var byId = chapter.Interactions.ToDictionary(interaction => interaction.Id);
        while (open.TryDequeue(out var id))
        {
            foreach (var next in byId[id].Next.Where(next => byId.ContainsKey(next) && reached.Add(next)))
                open.Enqueue(next);
        }

        foreach (var interaction in chapter.Interactions)
        {
            var place = member["interactions"][interaction.Id];
            if (interaction.Next.FirstOrDefault(next => !known.Contains(next)) is { } dangling)
                throw place["next"].Fault($"leads to {dangling}, which doesn't exist");
            if (interaction.Type != Interaction.Teleport && interaction.Next.FirstOrDefault(next => !byId.ContainsKey(next)) is { } outside)
                throw place["next"].Fault($"leads to {outside}, but only a {Interaction.Teleport} leaves its chapter");
            if (!reached.Contains(interaction.Id))
                throw place.Fault($"can't be reached from {chapter.Interactions[0].Id}");
        }
    }

    // The last point of a stage opens its gate, which leads on.
    private static void CheckStages(Member member, Chapter chapter)
    {
        var stages = chapter.Interactions.ToLookup(interaction => interaction.StageId);
        if (stages.FirstOrDefault(stage => int.Parse(stage.Key[(chapter.Id.Length + 2)..]) > chapter.Stages.Count) is { } unknown)
            throw member["stages"].Fault($"lacks {unknown.Key}");
        foreach (var id in chapter.Stages.Select((_, index) => $"{chapter.Id}_s{index + 1}"))
        {
            if (stages[id].Where(interaction => interaction.Type == Interaction.Gate).ToList() is not [var gate])
                throw member["interactions"].Fault($"must hold one {Interaction.Gate} for {id}");
            if (gate.Points > 0 || gate.Cost.Count > 0)
                throw member["interactions"][gate.Id].Fault("must be free and worth no points, for it opens by itself");
            if (stages[id].Sum(interaction => interaction.Points) == 0)
                throw member["interactions"].Fault($"must hold points in {id}, or its gate never opens");
        }
    }

    [GeneratedRegex("^c[1-9][0-9]*$")]
    private static partial Regex ChapterId();

    [GeneratedRegex("^c[0-9]+_s[1-9][0-9]*_r[1-9][0-9]*_i[1-9][0-9]*_d[1-9][0-9]*$")]
    private static partial Regex InteractionId();
}
