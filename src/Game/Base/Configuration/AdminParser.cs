using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Base.Configuration;

/// <summary>Reads the backend's document into its sections, its section control and its level lists.</summary>
public sealed class AdminParser(ILogger logger, ConfigurationService configurationService)
{
    private const string ExpertLevelsTag = "ExpertLevels";

    private static readonly string[] LevelLists =
        ["FullRandomLevelsV2", "SecondFullRandomLevelsV2", "QiroMasterLevelOrderGroup_1V2", "QiroMasterLoopingLevelOrderGroupV2"];

    private readonly JsonSerializer _reader = JsonSerializer.Create(GameConfigSections.Form);

    /// <summary>The text of the last document that parsed, which is a fresh one when the given one was broken.</summary>
    public string? ParsedText { get; private set; }

    public Dictionary<string, SectionControl?> SectionControls { get; private set; } = [];

    public LevelDataModels? LevelDataModels { get; private set; }

    /// <summary>Whether the last document had a section that can't be read, or none at all.</summary>
    public bool HasUnreadSections { get; private set; }

    /// <summary>None without a text. A text that is no JSON object is downloaded once more; fails when that is none either.</summary>
    public async Task<JObject?> TryParseConfigData(string? profileData)
    {
        ParsedText = null;
        try
        {
            return Parse(profileData ?? throw new ArgumentNullException(nameof(profileData), "There is no admin configuration to parse"));
        }
        catch (JsonException e)
        {
            logger.Exception(e);
        }
        catch (Exception e)
        {
            logger.Exception(e);
            return null;
        }

        configurationService.DeleteConfigurationCache();
        return await configurationService.GetConfiguration() is { Length: > 0 } fresh ? await Wait.OnWorker(() => Parse(fresh)) : null;
    }

    public GameConfig? Resolve(JToken? configJsonToken)
    {
        if (configJsonToken == null)
        {
            (SectionControls, LevelDataModels) = ([], new([], []));
            return null;
        }

        ExtractSectionsControl(configJsonToken);
        return ExtractGameConfig(configJsonToken);
    }

    public void ExtractSectionsControl(JToken configJsonToken)
    {
        try
        {
            SectionControls = configJsonToken["sectionsControl"]?.ToObject<Dictionary<string, SectionControl?>>(_reader) ?? [];
        }
        catch (JsonException e)
        {
            throw new ConfigurationException("sectionsControl", e);
        }
    }

    /// <summary>A section that can't be read is logged and stays empty.</summary>
    public GameConfig ExtractGameConfig(JToken configJsonToken)
    {
        var config = new GameConfig();
        if ((configJsonToken["gameConfig"] ?? new JObject()) is not JObject sections)
            throw new ConfigurationException("gameConfig", new InvalidDataException("it is not an object"));
        HasUnreadSections = sections.Count == 0;
        if (sections.Count == 0)
            return config;

        ExtractLevelsData(sections);
        ValidateExpertLevelConfiguration();
        foreach (var (name, member) in GameConfigSections.ByName)
        {
            try
            {
                if (sections[name] is { Type: not JTokenType.Null } section)
                    member.SetValue(config, section.ToObject(member.PropertyType, _reader));
            }
            catch (Exception e)
            {
                logger.Error($"Failed to read property from game config: {name}. Error: {e}");
                HasUnreadSections = true;
            }
        }

        return config;
    }

    /// <summary>The first list that is absent ends the reading.</summary>
    public void ExtractLevelsData(JToken config)
    {
        LevelDataModels = new([], []);
        foreach (var name in LevelLists.TakeWhile(name => config[name] != null))
        {
            try
            {
                if (config[name]!.ToObject<TileBoardGroupLevel[]>(_reader) is not { } levels)
                    continue;

                LevelDataModels.LevelData.AddRange(levels);
                LevelDataModels.LevelConfig.Add(name, levels);
            }
            catch (Exception e)
            {
                logger.Error($"config for {name} is broken! + {e.Message} + {e.StackTrace}");
            }
        }
    }

    /// <summary>Logs each level with an expert board that is not a fallback board followed by another, expert one.</summary>
    public void ValidateExpertLevelConfiguration()
    {
        ValidateMainProgressionExpertLevels();
        ValidateQiroMasterExpertLevels();
    }

    public void ValidateMainProgressionExpertLevels() => ValidateExpertLevels("Main level", ofLeague: false);

    public void ValidateQiroMasterExpertLevels() => ValidateExpertLevels("EGT level", ofLeague: true);

    private JObject Parse(string text)
    {
        var document = Json.Tree(text) as JObject ?? throw new JsonReaderException("The admin configuration is not a JSON object");
        ParsedText = text;
        return document;
    }

    private void ValidateExpertLevels(string kind, bool ofLeague)
    {
        var levels = (LevelDataModels?.LevelConfig ?? [])
            .Where(list => list.Key.Contains("QiroMaster", StringComparison.Ordinal) == ofLeague)
            .SelectMany(list => list.Value)
            .Select(level => level?.UniqTileBoardModels.OfType<TileBoardModel>().ToList() ?? [])
            .Where(boards => boards.Exists(board => board.IsExpertLevel));
        foreach (var boards in levels)
        {
            var id = string.IsNullOrEmpty(boards[0].LevelId) ? "Unknown" : boards[0].LevelId;
            foreach (var fault in FaultsOfExpertLevel(boards))
                logger.Error($"[ExpertLevel] {kind} {id} {fault}", ExpertLevelsTag);
        }
    }

    private static IEnumerable<string> FaultsOfExpertLevel(List<TileBoardModel> boards)
    {
        if (boards.Count != 2)
            yield return $"must have exactly 2 splits (fallback + expert), found {boards.Count}";
        if (boards[0].IsExpertLevel)
            yield return "first split must be fallback (not expert)";
        if (boards is [_, { IsExpertLevel: false }, ..])
            yield return "second split must be expert (not fallback)";
        if (boards is [var fallback, var expert, ..] && fallback.AssetPath == expert.AssetPath)
            yield return "expert and fallback cannot use same asset";
    }
}
