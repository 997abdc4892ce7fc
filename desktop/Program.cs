using Hurtle.Desktop;
using Hurtle.Desktop.Unattended;
using Tumble.Time;

MainThread.Adopt();   // first of all: from here on, await comes back to this thread
if (args.Contains("--help"))
{
    Console.WriteLine(Options.Help);
    return 0;
}
try
{
    return Session.Run(Options.Parse(args));
}
catch (FormatException e)
{
    LastWord.Say(e.Message);
    return 2;
}
