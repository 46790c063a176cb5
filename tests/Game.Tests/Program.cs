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
        Console.Error.WriteLine("usage: screens DIR 9:16 en,de [NAME] | figures DIR [NAME...] [colliders] | cards CARD... | kill NUMBER");
        return 2;
}
return 0;
