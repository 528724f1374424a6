"""What Dame Ilka says of each card, from the two to the ace."""
from pieces.deck import SUIT_NAMES, VALUES
from pieces.searching.tags import tag

RANKS = "Two Three Four Five Six Seven Eight Nine Ten Knave Queen King Ace".split()
MEANINGS = ("""Two cups on one table, and nobody counting who pours.
A guest who comes for a minute, and stays for supper.
A warm kitchen. Somebody has kept your chair for you.
A quarrel about nothing, mended with cake.
An old friend, a little wider and just as dear.
A secret that the whole harbour is keeping for you.
A dance. The feet you tread on will forgive you.
A wish that comes true while you are looking elsewhere.
A full house, and not enough spoons.
A young messenger who blushes. The message is the reason.
A kind woman who is right. Bear it bravely.
A gruff man who has been fond of you for years.
A light in a window, and it is meant for you.""", """A small coin in last winter’s coat.
A bargain. Count the herrings all the same.
Something lent comes home, slightly dented.
A purse with a hole, and an honest finder.
A present that you did not want, and will use every day.
A wager. Keep your boots out of it.
Steady work, and the good tiredness after it.
A ship comes in. It is a small one, but it is yours.
A net so full that you must call the neighbours.
A lad with a plan. Admire it, and lend him nothing.
A woman who knows what things cost, and what they are worth.
A merchant who pays on time. Such things do happen.
A letter with a seal, and good news under it.""", """Two at the oars. It goes better if both face the same way.
A knot that opens as soon as you stop pulling.
A roof that holds, because you mended it in fair weather.
Five opinions in one boat. Take the tiller yourself.
A short journey, and a long story made of it.
A hill. The view is worth about half of the climb.
A fair wind, so leave the washing up.
One more try than seems reasonable. That is the one.
A heavy load, and somebody who takes the other handle.
A helper who talks a great deal, and is useful by accident.
A neighbour with a ladder and no questions.
An old hand who shows you the trick, but only once.
A new beginning that smells of tar and fresh wood.""", """Two channels in the mist. Either will do, if you choose.
A parting on the quay. Ferries also come back.
A day in bed, and the world manages.
A lost glove. The other one makes a good duster.
Rough water, and a calm bay just behind it.
A rumour. It has the names wrong, as usual.
A locked door. Have you tried pulling?
A worry at three in the morning, half the size by breakfast.
The last of the storm. The gulls are out already.
A borrower who forgot to ask. He means to bring it back.
A sharp tongue that tells you something you need.
A silent man in oilskins. Wait, and he will say it.
A dark lantern. Somebody is already on the way with the flame.""")

files = {"readings.xml": "".join(tag("text", id=f"READING_{suit}_{value}", value=f"The {rank} of {SUIT_NAMES[suit]}. {meaning}")
                                 for suit, meanings in enumerate(MEANINGS)
                                 for value, rank, meaning in zip(VALUES, RANKS, meanings.splitlines(), strict=True))}
