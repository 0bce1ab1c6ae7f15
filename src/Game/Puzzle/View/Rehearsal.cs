/*
 * Walks this assembly by reflection on a pool thread and has the runtime prepare the methods of
 * the puzzle and booster namespaces, at most one pass being queued by sequential calls.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Puzzle.View;

/// <summary>Has the code of a level compiled while the first board comes in, so that the first shot need not wait for it.</summary>
internal static class Rehearsal
{
    private const BindingFlags OwnMethods =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static bool _isStarted;

    public static void Start()
    {
        if (_isStarted)
            return;
        _isStarted = true;
        Task.Run(CompileAll).Forget();
    }

    private static void CompileAll()
    {
        // Cutting ".View" off "Oravine.Game.Puzzle.View" leaves "Oravine.Game.Puzzle", a prefix
        // that takes in the model as well as the views.
        string[] played = [typeof(Rehearsal).Namespace![..^".View".Length], typeof(IVedevIvuveBoosterController).Namespace!];
        foreach (var type in typeof(Rehearsal).Assembly.GetTypes())
        {
            if (!played.Any(part => type.Namespace?.StartsWith(part, StringComparison.Ordinal) == true) || type.ContainsGenericParameters)
                continue;
            foreach (var method in type.GetMethods(OwnMethods))
            {
                // Abstract methods have no body, and generic definitions lack the type arguments
                // they need to be compiled.
                if (!method.IsAbstract && !method.IsGenericMethodDefinition)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
        }
    }
}
