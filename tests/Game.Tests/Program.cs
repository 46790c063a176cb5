using Game.Tests.Battle;
using Game.Tests.Boot;
using Game.Tests.Panel;
using Game.Tests.Saves;

// Started as a program, this assembly plays and saves without end until somebody kills it, kills such players itself, tells what a
// start has loaded, measures cards, or takes pictures of all screens or figures.
switch (args)
{
    case ["save", var folder]: EndlessSaver.Run(folder); break;
    case ["kill", var kills]: Console.WriteLine(await Killer.KillPlayers(int.Parse(kills))); break;
    case ["cards", .. var wanted]: CardTable.Print([.. wanted.Select(int.Parse)]); break;
    case ["loaded", var data]: StartTests.TellWhatIsLoaded(data); break;
    case ["screens", var album, var shape, var languages, .. var names]: Gallery.Fill(album, shape, languages, names.FirstOrDefault("")); break;
    case ["figures", var sheets, .. var figures]: FigureAlbum.Fill(sheets, figures); break;
    default:
        Console.Error.WriteLine("""
            usage: dotnet run --project tests/Game.Tests --
              screens DIR 9:16 en,de [NAME]       a picture of every screen, or of those that begin so (settings), in these languages; 16:9 as in a wide window
              figures DIR [NAME...] [colliders]   every figure, or only these (vehicle, 3004), in each of its movements; "colliders" shows those too
              cards CARD...                       what each card changes in a crowd, against a boss and in a match; 200 are all of that weapon (-c Release)
              kill NUMBER                         kills so many players while they save; each must find one whole moment
              loaded DIR                          what a start with these saves has loaded
            """);
        return 2;
}
return 0;
