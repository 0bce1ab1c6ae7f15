/*
 * Wraps an already parsed level layout in a result object whose flags say whether it can be used,
 * and writes such objects back to JSON. Deserialize passes the layout through the colour check and
 * attaches it only on success. Failures are logged and returned as flags or null instead of being
 * thrown.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Puzzle.Model.Configuration;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>Accepts parsed puzzle layouts of its format versions whose colours the game knows.</summary>
public sealed class VedevIvuveLayoutDataSerializer(VedevIvuveConfiguration configuration, ILogger logger, int minVersion, int maxVersion)
    : IBoardLayoutDataSerializer
{
    public int MinVersion { get; } = minVersion;
    public int MaxVersion { get; } = maxVersion;
    public bool UseIndexCreation { get; set; }

    public IBoardLayoutData Deserialize(int levelId, object? levelData)
    {
        try
        {
            // An unknown colour is flagged as an unsupported version, not as broken data. Null or
            // an object of another type fails this test and ends as invalid serialization, as does
            // an exception from the colour check.
            if (levelData is VedevIvuveLevelLayout layout)
                return IsValidLevelColors(levelId, layout)
                    ? new VedevIvuveBoardLayoutData { VedevIvuveLayout = layout }
                    : new VedevIvuveBoardLayoutData { IsVersionSupported = false };

            logger.Error("Failed to deserialize VedevIvuveLevelLayout, result was null");
        }
        catch (Exception exception)
        {
            logger.Exception(exception, $"Failed to deserialize VedevIvuve layout: {exception.Message}");
        }
        return new VedevIvuveBoardLayoutData { IsSerializationInvalid = true };
    }

    public bool IsValidLevelColors(int levelId, VedevIvuveLevelLayout layout)
    {
        var isValid = true;
        foreach (var color in layout.AvailableColors)
        {
            // The loop goes on after a failure so that one run logs each unknown colour. An empty
            // list is valid.
            if (configuration.IsColorExist(color))
                continue;
            logger.Error($"Color: {color} at level: {levelId} does not exist in the configuration.", "VedevIvuveConfiguration");
            isValid = false;
        }
        return isValid;
    }

    public string? Serialize(IBoardLayoutData boardLayoutData)
    {
        try
        {
            return Json.Write(boardLayoutData, Json.SnakeCase);
        }
        catch (Exception exception)
        {
            logger.Exception(exception);
            return null;
        }
    }
}
